namespace Studio.Game;

/// <summary>Asks for the offer of another word today.</summary>
public sealed class LetrixGameKeepPlayingDialogParams() : LetrixWordDialogParams(nameof(LetrixGameKeepPlayingDialog))
{
    /// <summary>The word before was found.</summary>
    public bool DidWinPrevGame { get; init; }

    /// <summary>What the word costs; 0 for nothing.</summary>
    public int CoinCost { get; init; }

    /// <summary>Whether a video must be seen first, where there is no price.</summary>
    public bool RequiresVideo { get; init; }
}
