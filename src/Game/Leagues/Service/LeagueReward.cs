namespace Studio.Game;

/// <summary>How a season ended for a player.</summary>
public sealed class LeagueReward : ILeaderboardContainer
{
    private static readonly Logger _log = Logger.For<LeagueReward>();

    /// <summary>The service knows that the player has had it.</summary>
    public bool Claimed { get; private init; }

    /// <summary>Counted from 1.</summary>
    public int Season { get; private init; }

    /// <summary>The last place in the table, counted from 0.</summary>
    public int Position { get; private init; }

    /// <summary>Null for a place that won nothing.</summary>
    public EventRewardTier? Reward { get; private init; }

    public EventLeaderboard? FinalLeaderboard { get; private set; }

    /// <summary>The tier in which the player ended the season.</summary>
    public string CompletedLeague { get; private init; } = "";

    /// <summary>The tier in which the player begins the next season.</summary>
    public string NewLeague { get; private init; } = "";

    public long OwningPlayer { get; private init; }

    public bool DidPromote { get; private init; }

    public bool DidDemote { get; private init; }

    /// <summary>The service's own word, kept with what was claimed.</summary>
    public string Note { get; private init; } = "";

    long ILeaderboardContainer.PlayerId => OwningPlayer;

    /// <summary>Gives null when the prize can't be read.</summary>
    public static LeagueReward? Parse(long owningPlayer, Dictionary<string, object?> raw)
    {
        var prize = raw.SafeGetDict("RewardTier");
        var reward = new LeagueReward
        {
            OwningPlayer = owningPlayer,
            Claimed = raw.SafeGetBool("Claimed"),
            Season = raw.SafeGetInt("Season"),
            Position = raw.SafeGetInt("Position"),
            NewLeague = raw.SafeGetString("NewLeague"),
            CompletedLeague = raw.SafeGetString("CompletedLeague"),
            DidDemote = raw.SafeGetBool("DidDemote"),
            DidPromote = raw.SafeGetBool("DidPromote"),
            Note = raw.SafeGetString("Note"),
            Reward = prize is null ? null : EventRewardTier.Parse(0, prize),
        };
        if (prize is not null && reward.Reward is null)
        {
            _log.Error("Failed to parse a league reward");
            return null;
        }

        if (raw.SafeGetDict("FinalLeaderboard") is { } table)
        {
            reward.FinalLeaderboard = LeagueManager.ReadLeaderboard(table, reward);
        }

        return reward;
    }
}
