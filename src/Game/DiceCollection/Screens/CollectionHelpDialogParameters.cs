namespace Studio.Game;

/// <summary>Asks to explain the collection level.</summary>
public sealed class CollectionHelpDialogParameters : BaseDialogParams<bool>
{
    public CollectionHelpDialogParameters()
    {
        Result = true;
    }
}
