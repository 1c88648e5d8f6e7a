/*
 * Carries the word into the dialog and returns true once it is shared.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixShareDialog"/>.</summary>
public sealed class LetrixShareDialogParams : BaseDialogParams<bool>
{
    public required LetrixActiveBoardWord ActiveWord { get; init; }
}
