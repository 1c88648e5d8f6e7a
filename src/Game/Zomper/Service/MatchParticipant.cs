using System.Globalization;

namespace Studio.Game;

/// <summary>What the match service knows of the player: what they play, whom they have blocked, who has asked for them.</summary>
public sealed class MatchParticipant
{
    private static readonly Logger _log = Logger.For<MatchParticipant>();

    public long PlayerId { get; private init; }

    public List<string> ActiveMatches { get; private init; } = [];

    public List<string> RecentLevels { get; private init; } = [];

    /// <summary>The ratings by which equal opponents are found.</summary>
    public Dictionary<string, long> Scores { get; } = [];

    public List<long> BlockedPlayers { get; } = [];

    public List<ScheduledBotMatch> ScheduledBotMatches { get; private init; } = [];

    public List<ScheduledBotMatch> PreviouslyScheduledBotMatches { get; private init; } = [];

    /// <summary>How many matches the player may have at a time.</summary>
    public int MatchLimit { get; private init; }

    public int InviteStrikes { get; private init; }

    public int InvitesSinceSeen { get; private init; }

    public int InviteAcceptStrikes { get; private init; }

    /// <summary>When the player last sent an invitation, in Unix seconds like the times that follow; 0 for never.</summary>
    public long LastInviteSent { get; private init; }

    public long LastInviteReceived { get; private init; }

    public long LastQueuedForInvites { get; private init; }

    public List<long> RecentPlayerActivity { get; private init; } = [];

    public List<PendingInvitation> PendingInvitations { get; private init; } = [];

    /// <summary>Gives null, and says why, for what tells nothing of a player.</summary>
    public static MatchParticipant? Parse(Dictionary<string, object?>? raw)
    {
        if (raw is null || raw.SafeGetLong("PlayerId") < 0 || ReadTexts(raw, "ActiveMatches") is not { } matches || ReadTexts(raw, "RecentLevels") is not { } levels)
        {
            _log.Error("Failed to parse match participant");
            return null;
        }

        var participant = new MatchParticipant
        {
            PlayerId = raw.SafeGetLong("PlayerId"),
            ActiveMatches = matches,
            RecentLevels = levels,
            RecentPlayerActivity = raw.SafeGetPidList("RecentPlayerActivity") ?? [],
            MatchLimit = raw.SafeGetInt("MatchLimit"),
            ScheduledBotMatches = ReadAll(raw, "ScheduledBotMatches", ScheduledBotMatch.Parse),
            PreviouslyScheduledBotMatches = ReadAll(raw, "PreviouslyScheduledBotMatches", ScheduledBotMatch.Parse),
            PendingInvitations = ReadAll(raw, "PendingInvitations", PendingInvitation.Parse),
            InviteStrikes = raw.SafeGetInt("InviteStrikes"),
            InvitesSinceSeen = raw.SafeGetInt("InvitesSinceSeen"),
            InviteAcceptStrikes = raw.SafeGetInt("InviteAcceptStrikes"),
            LastInviteSent = raw.SafeGetLong("LastInviteSent"),
            LastInviteReceived = raw.SafeGetLong("LastInviteReceived"),
            LastQueuedForInvites = raw.SafeGetLong("LastQueuedForInvites"),
        };
        foreach (var (name, value) in raw.SafeGetDict("Scores") ?? [])
        {
            if (value is int or long)
            {
                participant.Scores[name] = Convert.ToInt64(value, CultureInfo.InvariantCulture);
            }
        }

        foreach (string id in (raw.SafeGetDict("BlockList") ?? []).Keys)
        {
            if (long.TryParse(id, CultureInfo.InvariantCulture, out long blocked))
            {
                participant.BlockedPlayers.Add(blocked);
            }
        }

        return participant;
    }

    public bool IsBlocked(long playerId) => BlockedPlayers.Contains(playerId);

    /// <summary>Reads the objects of a list, without those that are of no use.</summary>
    public static List<T> ReadAll<T>(Dictionary<string, object?> raw, string key, Func<Dictionary<string, object?>, T?> read) where T : class =>
        [.. (raw.SafeGetList(key) ?? []).OfType<Dictionary<string, object?>>().Select(read).OfType<T>()];

    private static List<string>? ReadTexts(Dictionary<string, object?> raw, string key)
    {
        var items = (raw.SafeGetList(key) ?? []).OfType<object>().ToList();
        return items.TrueForAll(item => item is string) ? [.. items.OfType<string>()] : null;
    }
}
