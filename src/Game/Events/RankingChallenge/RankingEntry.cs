namespace Studio.Game;

/// <summary>What the next match of the ranking challenge takes.</summary>
public enum RankingEntry
{
    /// <summary>One is begun, and goes on.</summary>
    Running,

    /// <summary>The first one of the day.</summary>
    Free,

    /// <summary>A video or gems.</summary>
    Video,

    Gems,

    /// <summary>Nobody plays more on a day.</summary>
    Over,
}
