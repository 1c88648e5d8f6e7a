/*
 * Carries the found words to the dialog, whose result is true from the start.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="BonusWordsDialog"/>.</summary>
public sealed class BonusWordsDialogParameters : BaseDialogParams<bool>
{
    public BonusWordsDialogParameters()
    {
        Result = true;
    }

    public required IReadOnlyCollection<string> Found { get; init; }
}
