namespace Studio.Game;

/// <summary>How many turns bots need to reach the goal, depending on how many matches the player has played.</summary>
public sealed partial class BotBehaviorProgressionComponent
{
    /// <summary>
    /// The first matches have their own entries. Later matches repeat in cycles, and the last match of each cycle is against a boss.
    /// </summary>
    public BotBehaviorProgressionEntry GetEntry(int gamesPlayed)
    {
        int later = gamesPlayed - Matches.Count;
        return later < 0 ? Matches[gamesPlayed]
            : CycleLength > 0 && later % CycleLength == CycleLength - 1 ? CycleBoss
            : CycleNormal;
    }
}
