namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixGameKeepPlayingDialog"/>.</summary>
public sealed class LetrixGameKeepPlayingDialogParams() : LetrixWordDialogParams(nameof(LetrixGameKeepPlayingDialog))
{
    /// <summary>The word to reveal if it wasn't found. Empty if it was.</summary>
    public string MissedWord { get; init; } = "";

    public bool DidWinPrevGame => MissedWord.Length == 0;

    /// <summary>The price of the word. 0 if it is free.</summary>
    public int CoinCost { get; init; }

    /// <summary>True if a video is required instead of gems.</summary>
    public bool RequiresVideo { get; init; }
}
