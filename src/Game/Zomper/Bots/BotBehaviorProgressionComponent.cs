namespace Studio.Game;

/// <summary>How long bots take to reach the goal, by how many matches the player has played.</summary>
public sealed partial class BotBehaviorProgressionComponent
{
    /// <summary>The first matches have entries of their own. Then they go in cycles, and each ends with a boss.</summary>
    public BotBehaviorProgressionEntry GetEntry(int gamesPlayed)
    {
        int later = gamesPlayed - Matches.Count;
        return later < 0 ? Matches[gamesPlayed]
            : CycleLength > 0 && later % CycleLength == CycleLength - 1 ? CycleBoss
            : CycleNormal;
    }
}
