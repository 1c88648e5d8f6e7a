namespace Studio.Game;

/// <summary>What the next match of the ranking challenge takes.</summary>
public enum RankingEntry
{
    /// <summary>A match is begun, and goes on.</summary>
    Running,

    /// <summary>The first one of the day.</summary>
    Free,

    /// <summary>A video or gems.</summary>
    Video,

    Gems,

    /// <summary>All matches of the day are played.</summary>
    Over,
}
