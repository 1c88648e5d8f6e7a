namespace Studio.Game;

/// <summary>Asks for the bonus words of a level.</summary>
public sealed class BonusWordsDialogParameters : BaseDialogParams<bool>
{
    public BonusWordsDialogParameters()
    {
        Result = true;
    }

    public required IReadOnlyCollection<string> Found { get; init; }
}
