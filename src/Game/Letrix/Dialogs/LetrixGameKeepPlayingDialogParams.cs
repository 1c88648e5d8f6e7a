namespace Studio.Game;

/// <summary>Asks for the offer of another word today.</summary>
public sealed class LetrixGameKeepPlayingDialogParams() : LetrixWordDialogParams(nameof(LetrixGameKeepPlayingDialog))
{
    /// <summary>The word that was just missed, to be told; empty when it was found.</summary>
    public string MissedWord { get; init; } = "";

    public bool DidWinPrevGame => MissedWord.Length == 0;

    /// <summary>What the word costs; 0 for nothing.</summary>
    public int CoinCost { get; init; }

    /// <summary>Whether a video must be seen first, where there is no price.</summary>
    public bool RequiresVideo { get; init; }
}
