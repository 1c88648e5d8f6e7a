/*
 * Turns one raw match from the service into a checked Match, and writes states in the form that is
 * read back here. Parse leads the way: Read sets the simple fields, ReadLists fills the get-only
 * collections, the format's rules are chosen, Check rejects a match that lacks essentials, and
 * ReadRecords decodes the stored state and the bot's coming turn. The order matters, because Check
 * counts the players that ReadLists has added, and ReadRecords adds the same players to the state.
 * A step rejects the match by throwing a FormatException, which Parse turns into a log entry and
 * null.
 */
using Google.Protobuf;

namespace Studio.Game;

// Parses matches from the match service's JSON.
public sealed partial class Match
{
    private static readonly Logger _log = Logger.For<Match>();

    /// <summary>Ignores unknown fields, because the opponent may have a newer version of the game.</summary>
    private static readonly Google.Protobuf.JsonParser _records = new(Google.Protobuf.JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <summary>Converts a state to the format used by the service: JSON, encoded as a JSON string.</summary>
    public static string Serialize(MatchGameState state) => Json.Write(JsonFormatter.Default.Format(state));

    /// <summary>Returns null and logs the reason if the match can't be shown or played.</summary>
    public static Match? Parse(Dictionary<string, object?> raw, IReadOnlyDictionary<string, FormatConfiguration> formats)
    {
        // Stays outside the try block, because the log entry in the catch block needs the match's
        // id. An exception thrown here reaches the caller.
        var match = Read(raw);
        try
        {
            match.ReadLists(raw);
            // Rules sent with the match take precedence over the shared ones for its format name.
            // Without either, the match is rejected, since its expiry times couldn't be worked
            // out.
            match.FormatConfiguration = raw.SafeGetDict("FormatRules") is { } rules
                ? FormatConfiguration.Parse(rules)
                : formats.GetValueOrDefault(match.FormatName) ?? throw new FormatException($"its format {match.FormatName} is unknown");
            // Must follow ReadLists, or every match would seem to have no players. It comes before
            // ReadRecords so that no state is decoded for a match that is rejected anyway.
            match.Check();
            match.ReadRecords(raw);
            return match;
        }
        catch (Exception e) when (e is FormatException or IOException)
        {
            _log.Error($"Failed to parse match {match.UniqueId}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// Sets what needs no validation of its own; Check later rejects null storage URLs or a null
    /// chat room. Two keys are easily confused: "Stakes" is the amount and goes to StakesAmount,
    /// while "MatchStakes" goes to Stakes. Without a positive creator, the active player stands in:
    /// CreatedBy 0 and ActivePlayer 42 give 42, but if both are 0, Check rejects the match. An
    /// empty format name becomes "Default".
    /// </summary>
    private static Match Read(Dictionary<string, object?> raw) => new()
    {
        UniqueId = raw.SafeGetString("UniqueId"),
        ActivePlayer = raw.SafeGetLong("ActivePlayer"),
        CreatedBy = raw.SafeGetLong("CreatedBy") is > 0 and var creator ? creator : raw.SafeGetLong("ActivePlayer"),
        SerializedGameState = raw.SafeGetString("SerializedGameState"),
        Locale = raw.SafeGetString("Locale"),
        IsRematch = raw.SafeGetBool("IsRematch"),
        CanBeExpired = raw.SafeGetBool("CanBeExpired"),
        Conceded = raw.SafeGetBool("Conceded"),
        ConcededBy = raw.SafeGetLong("ConcededBy"),
        TimedOut = raw.SafeGetBool("TimedOut"),
        IsActiveMatch = raw.SafeGetBool("IsActiveMatch"),
        HasQueuedForPartner = raw.SafeGetBool("HasQueuedForPartner"),
        QueueName = raw.SafeGetString("QueueName"),
        WasSilentInvite = raw.SafeGetBool("WasSilentInvite"),
        InvitationId = raw.SafeGetString("InvitationId"),
        StakesAmount = raw.SafeGetInt("Stakes"),
        IsBotMatch = raw.SafeGetBool("IsBotMatch"),
        LastBotMoveOn = raw.SafeGetLong("LastBotMoveOn"),
        BotActsOn = raw.SafeGetLong("BotActsOn"),
        BotMatchChatText = raw.SafeGetString("BotMatchChatText"),
        BotMatchChatSendTime = raw.SafeGetLong("BotMatchChatSendTime"),
        Source = raw.SafeGetString("Source"),
        Status = raw.SafeGetString("Status"),
        LastMoveShortDescription = raw.SafeGetString("LastMoveShortDescription"),
        LastMoveMeta = raw.SafeGetString("LastMoveMeta"),
        GameMeta = raw.SafeGetString("GameMeta"),
        Difficulty = raw.SafeGetString("Difficulty"),
        CreatedOn = raw.SafeGetLong("CreatedOn"),
        FinishedOn = raw.SafeGetLong("FinishedOn"),
        LastMoveOn = raw.SafeGetLong("LastMoveOn"),
        GameEndDescription = raw.SafeGetString("GameEndDescription"),
        Level = raw.SafeGetString("Level"),
        PlayerForfeitsOn = raw.SafeGetLong("PlayerForfeitsOn"),
        MessageCount = raw.SafeGetInt("MessageCount"),
        TurnCount = raw.SafeGetInt("TurnCount"),
        FormatName = raw.SafeGetString("FormatName") is { Length: > 0 } format ? format : "Default",
        Stakes = raw.SafeGetDict("MatchStakes") is { } stakes ? MatchStakes.Parse(stakes) : null,
        ReadStorageURL = StorageUrl.Parse(raw.SafeGetDict("ReadStorageURL"), requireRequestId: false),
        WriteStorageURL = StorageUrl.Parse(raw.SafeGetDict("WriteStorageURL"), requireRequestId: false),
        ChatRoom = ChatRoomMembership.Parse(raw.SafeGetDict("ChatRoomConfiguration")),
    };

    /// <summary>
    /// Compares the number of ids read with the length of the raw list, so that no participant gets
    /// lost unnoticed: two ids from three entries throw, which rejects the match. A missing list
    /// counts as empty.
    /// </summary>
    private static List<long> ReadIds(Dictionary<string, object?> raw, string key) =>
        raw.SafeGetPidList(key) is { } ids && ids.Count == raw.SafeGetList(key)!.Count ? ids
        : raw.SafeGetList(key) is null ? []
        : throw new FormatException(key + " contains invalid player ids");

    private static MatchGameState ReadRecord(string json, string matchId)
    {
        MatchGameState state;
        try
        {
            state = _records.Parse<MatchGameState>(json);
        }
        catch (Exception e) when (e is IOException or FormatException)
        {
            // Protobuf reports malformed JSON and bad values with exceptions derived from
            // IOException. The match isn't given up then: RecordRescue gets the same text, and
            // only an exception from there can still reject the match.
            _log.Warn($"The record of match {matchId} is partly unreadable: {e.Message}");
            state = RecordRescue.Read<MatchGameState>(json);
        }

        // Overwrites the id in the record, so that the state agrees with the match it belongs to.
        state.MatchId = matchId;
        return state;
    }

    private void ReadLists(Dictionary<string, object?> raw)
    {
        Players.AddRange(ReadIds(raw, "Players"));
        WinningPlayers.AddRange(ReadIds(raw, "WinningPlayers"));
        ChatMessages.AddRange(MatchParticipant.ReadAll(raw, "ChatMessages", MatchUserMessage.Parse));
        foreach (string player in (raw.SafeGetDict("DepositedStakes") ?? []).Keys)
        {
            // The keys are player ids written as text. Only positive amounts are stored, because
            // the queries in this class take the mere presence of an id as proof of payment: "17"
            // with 50 is kept, "17" with 0 is skipped.
            if (long.TryParse(player, out long id) && raw.SafeGetDict("DepositedStakes")!.SafeGetLong(player) is > 0 and var amount)
            {
                DepositedStakes[id] = amount;
            }
        }
    }

    private void Check()
    {
        string? problem = UniqueId.Length == 0 ? "it has no id"
            : CreatedBy < 1 ? "it has no creator"
            : Players.Count == 0 ? "it has no players"
            : Status.Length == 0 ? "it has no status"
            : ReadStorageURL is null || WriteStorageURL is null ? "it has no storage URLs"
            : ChatRoom is null ? "it has no chat room"
            : null;
        if (problem is not null)
        {
            throw new FormatException(problem);
        }
    }

    private void ReadRecords(Dictionary<string, object?> raw)
    {
        if (SerializedGameState.Length > 0)
        {
            // The state is encoded twice: Json.Read unwraps the outer string, and ReadRecord
            // parses the JSON inside it. An empty string skips this and leaves
            // DeserializedGameState null, which means that the match hasn't started.
            DeserializedGameState = ReadRecord(Json.Read(SerializedGameState) as string ?? throw new FormatException("its record is not a string"), UniqueId);

            // A player who has just taken a free seat isn't part of the stored state yet.
            Players.ForEach(DeserializedGameState.AddPlayer);
        }

        // Unlike the stored state, the bot's next state is plain JSON and is decoded only once.
        // Both an empty string and "0" mean that no turn is pending.
        if (raw.SafeGetString("BotNextMoveRaw") is { Length: > 0 } next and not "0")
        {
            PendingTurn = new()
            {
                HappensOn = BotActsOn,
                NewGameState = ReadRecord(next, UniqueId),
                BotNewMoveDescription = raw.SafeGetString("BotNewMoveDescription"),
                BotNextMovePNTitle = raw.SafeGetString("BotNextMovePNTitle"),
                BotNextMovePNBody = raw.SafeGetString("BotNextMovePNBody"),
                BotNextMoveCompleted = raw.SafeGetBool("BotNextMoveCompleted"),
                BotMatchCompletedText = raw.SafeGetString("BotMatchCompletedText"),
                BotChatMessagePendingText = BotMatchChatText,
                BotMatchChatSendTime = BotMatchChatSendTime,
            };
        }

        long me = GameState.Player.Id;
        // With a bot match in progress, the turn not ours and no time set for the bot, nobody
        // would ever move. A BotActsOn of 1 or more means that the bot's move is scheduled, so the
        // turn is left alone. The correction changes this object only and sends nothing to the
        // service.
        if (IsBotMatch && Status == MatchStatus_InProgress && ActivePlayer != me && BotActsOn < 1)
        {
            _log.Warn("Bot failed to pass turn back for some reason, patching up by forcing the turn back to us");
            ActivePlayer = me;
        }
    }
}
