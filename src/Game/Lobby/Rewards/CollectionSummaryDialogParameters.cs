namespace Studio.Game;

/// <summary>Asks for everything that the player has collected.</summary>
public sealed class CollectionSummaryDialogParameters : BaseDialogParams<bool>
{
    public CollectionSummaryDialogParameters() => Result = true;
}
