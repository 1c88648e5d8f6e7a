namespace Studio.Game;

/// <summary>The first match, which teaches the game.</summary>
public sealed class PracticeMatch : CountedMatch
{
    public const string FtueMode = "ftue";

    public override string Mode => FtueMode;
}
