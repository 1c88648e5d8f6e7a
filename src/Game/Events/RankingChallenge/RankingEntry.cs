namespace Studio.Game;

/// <summary>How the player can start the next match of the ranking challenge.</summary>
public enum RankingEntry
{
    /// <summary>There is an unfinished match to continue.</summary>
    Running,

    /// <summary>The first match of the day is free.</summary>
    Free,

    /// <summary>The match can be paid with a video or gems.</summary>
    Video,

    Gems,

    /// <summary>The player has used up the matches of the day.</summary>
    Over,
}
