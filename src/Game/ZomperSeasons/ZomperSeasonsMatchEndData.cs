namespace Studio.Game;

/// <summary>What the end of a match shows of the season that the match belonged to.</summary>
public sealed class ZomperSeasonsMatchEndData
{
    /// <summary>The season's wins without this match.</summary>
    public int PreMatchWins { get; init; }

    /// <summary>Where the match was played. By now the player may be in another division.</summary>
    public int Division { get; init; }

    /// <summary>The season's matches with this one.</summary>
    public int MatchesPlayed { get; init; }

    /// <summary>The match has ended the season.</summary>
    public bool IsSeasonOver { get; init; }

    /// <summary>The match has ended the season well.</summary>
    public bool ShowCelebration { get; init; }
}
