/*
 * Turns the match service's raw data about the player into a typed object. Parse first checks the
 * player id and the two text lists, and gives up with null if one is bad, in which case
 * MatchManager keeps the data it had. The remaining parts are handled leniently: ReadAll and the
 * loops over scores and blocked players drop a bad entry and keep the others. ReadAll is public
 * and generic, with the parser of one element passed in.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>The match service's data about the player, such as active matches, blocked players and invitations.</summary>
public sealed class MatchParticipant
{
    private static readonly Logger _log = Logger.For<MatchParticipant>();

    public long PlayerId { get; private init; }

    public List<string> ActiveMatches { get; private init; } = [];

    public List<string> RecentLevels { get; private init; } = [];

    /// <summary>The player's ratings, which are used to find equal opponents.</summary>
    public Dictionary<string, long> Scores { get; } = [];

    /// <summary>
    /// Filled from the keys of the raw BlockList, so Parse adds to it after the object is created.
    /// </summary>
    public List<long> BlockedPlayers { get; } = [];

    public List<ScheduledBotMatch> ScheduledBotMatches { get; private init; } = [];

    public List<ScheduledBotMatch> PreviouslyScheduledBotMatches { get; private init; } = [];

    /// <summary>Maximum number of matches that the player can have at a time.</summary>
    public int MatchLimit { get; private init; }

    public int InviteStrikes { get; private init; }

    public int InvitesSinceSeen { get; private init; }

    public int InviteAcceptStrikes { get; private init; }

    /// <summary>When the player last sent an invitation, or 0 for never. This and the following times are in Unix seconds.</summary>
    public long LastInviteSent { get; private init; }

    public long LastInviteReceived { get; private init; }

    public long LastQueuedForInvites { get; private init; }

    public List<long> RecentPlayerActivity { get; private init; } = [];

    public List<PendingInvitation> PendingInvitations { get; private init; } = [];

    /// <summary>Returns null and logs an error if the data is invalid.</summary>
    public static MatchParticipant? Parse(Dictionary<string, object?>? raw)
    {
        // Only these parts can reject the whole participant. A missing list counts as empty, so it
        // doesn't fail here.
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
            // Only whole numbers are taken, and both sizes are stored as long. A score of 1200 is
            // kept, while 12.5, a text or null leaves that name out of Scores.
            if (value is int or long)
            {
                participant.Scores[name] = Convert.ToInt64(value, CultureInfo.InvariantCulture);
            }
        }

        // The ids are the keys of a dictionary, so they arrive as text and its values are ignored.
        // A key that isn't a number is skipped without affecting the others.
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

    /// <summary>Parses the objects of a list, and skips invalid ones.</summary>
    public static List<T> ReadAll<T>(Dictionary<string, object?> raw, string key, Func<Dictionary<string, object?>, T?> read) where T : class =>
        [.. (raw.SafeGetList(key) ?? []).OfType<Dictionary<string, object?>>().Select(read).OfType<T>()];

    /// <summary>
    /// Returns null if an entry isn't a text, which makes Parse fail. Null entries are dropped
    /// before that check: "a", null, "b" gives "a" and "b", but "a", 5 gives null.
    /// </summary>
    private static List<string>? ReadTexts(Dictionary<string, object?> raw, string key)
    {
        var items = (raw.SafeGetList(key) ?? []).OfType<object>().ToList();
        return items.TrueForAll(item => item is string) ? [.. items.OfType<string>()] : null;
    }
}
