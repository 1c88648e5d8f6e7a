namespace Studio.Game;

/// <summary>Asks to celebrate what the player has just got.</summary>
public sealed class IAPCelebrationDialogParams : BaseDialogParams<bool>
{
    public IAPCelebrationDialogParams()
    {
        Result = true;
    }

    public required IReadOnlyList<Grant> Grants { get; init; }
}
