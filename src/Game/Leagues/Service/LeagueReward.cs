namespace Studio.Game;

/// <summary>A player's result of a season.</summary>
public sealed class LeagueReward : ILeaderboardContainer
{
    private static readonly Logger _log = Logger.For<LeagueReward>();

    /// <summary>True if the service knows that the player has received the rewards.</summary>
    public bool Claimed { get; private init; }

    /// <summary>The season's number, starting at 1.</summary>
    public int Season { get; private init; }

    /// <summary>The player's final rank, starting at 0.</summary>
    public int Position { get; private init; }

    /// <summary>The prize for the rank, or null if there is none.</summary>
    public EventRewardTier? Reward { get; private init; }

    public EventLeaderboard? FinalLeaderboard { get; private set; }

    /// <summary>The tier in which the player finished the season.</summary>
    public string CompletedLeague { get; private init; } = "";

    /// <summary>The player's tier in the next season.</summary>
    public string NewLeague { get; private init; } = "";

    public long OwningPlayer { get; private init; }

    public bool DidPromote { get; private init; }

    public bool DidDemote { get; private init; }

    /// <summary>A note by the service, which is stored with the claimed rewards.</summary>
    public string Note { get; private init; } = "";

    long ILeaderboardContainer.PlayerId => OwningPlayer;

    /// <summary>Returns null if the prize is invalid.</summary>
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
