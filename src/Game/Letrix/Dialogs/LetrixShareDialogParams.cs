namespace Studio.Game;

/// <summary>Asks how the player wants to tell others of a word.</summary>
public sealed class LetrixShareDialogParams : BaseDialogParams<bool>
{
    public required LetrixActiveBoardWord ActiveWord { get; init; }
}
