/*
 * Builds the JSON that games read for matches and for a player's match data. Write turns the
 * fields of a record into one complete UTF-8 object. The ToJson overloads for matches expect such
 * an object as the match's view and never parse it: Join cuts off its closing brace, appends the
 * state and bot state as raw text, and ends with the members of the object from TablePasses. The
 * view must therefore end exactly with its closing brace. Data about a player is built from JSON
 * nodes instead.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Converts matches to the format that games read. The part that is the same for all players is only created once per move, since games request it
/// far more often.
/// </summary>
internal sealed class MatchView(SocialSettings settings, TablePasses passes)
{
    /// <summary>
    /// Starts with a comma because Join puts it directly after the last member of the view. The
    /// record's bytes follow unchanged as the value, so they must already be valid JSON. If the
    /// record is empty, Join leaves out the name too, as a name without a value would break the
    /// object.
    /// </summary>
    private static readonly byte[] _stateName = [.. ",\"SerializedGameState\":"u8];
    private static readonly byte[] _botStateName = [.. ",\"BotNextMoveRaw\":"u8];
    /// <summary>
    /// Joins the members so far to those of the passes, whose opening brace is cut off: {"a":1} and
    /// {"b":2} become {"a":1,"b":2}. The passes must contain at least one member, or the comma
    /// would stand directly before the closing brace.
    /// </summary>
    private static readonly byte[] _comma = [.. ","u8];

    /// <summary>Writes the part of a match that all its players may see, without the games' own records.</summary>
    public byte[] Write(MatchRecord match)
    {
        // These are the rules for this match, which can differ from the configured ones of the
        // same name. They are compared further down.
        var format = settings.FormatOf(match);
        using var text = new PooledBytes();
        using var json = new Utf8JsonWriter(text, RawJson.Writing);
        json.WriteStartObject();
        json.WriteString("UniqueId"u8, match.MatchId);
        json.WriteString("Status"u8, match.Status);
        json.WriteString("FormatName"u8, match.Format);
        json.WriteString("Locale"u8, match.Locale);
        WriteIds(json, "Players", match.Players);
        json.WriteNumber("CreatedBy"u8, match.CreatedBy);
        json.WriteNumber("ActivePlayer"u8, match.ActivePlayer);
        json.WriteNumber("TurnCount"u8, match.TurnCount);
        json.WriteNumber("CreatedOn"u8, match.CreatedOn);
        json.WriteNumber("LastMoveOn"u8, match.LastMoveOn);
        json.WriteNumber("FinishedOn"u8, match.FinishedOn);
        json.WriteString("LastMoveShortDescription"u8, match.TurnDescription);
        json.WriteString("LastMoveMeta"u8, match.TurnMeta);
        json.WriteString("GameMeta"u8, match.GameMeta);
        json.WriteString("Difficulty"u8, match.Difficulty);
        json.WriteString("Source"u8, match.Source);
        json.WriteString("QueueName"u8, match.Queue);
        // True only while a running match has a single player, so it turns false as soon as a
        // second one is added or the match ends.
        json.WriteBoolean("HasQueuedForPartner"u8, match is { IsEnded: false, Players.Count: 1 });
        json.WriteBoolean("IsActiveMatch"u8, match.IsActiveMatch);
        json.WriteBoolean("IsRematch"u8, match.RematchOf.Length > 0);
        json.WriteString("InvitationId"u8, match.InvitationId);
        json.WriteBoolean("WasSilentInvite"u8, match.WasQuietInvitation);
        json.WriteBoolean("CanBeExpired"u8, format.EnableExpiry);
        json.WriteNumber("Stakes"u8, match.Stakes);
        json.WriteStartObject("DepositedStakes"u8);
        foreach (var (playerId, amount) in match.Deposits)
        {
            json.WriteNumber(Key(playerId), amount);
        }

        json.WriteEndObject();
        json.WriteBoolean("IsBotMatch"u8, match.IsBotMatch);
        json.WriteNumber("LastBotMoveOn"u8, match.LastBotMoveOn);
        json.WriteString("BotMatchChatText"u8, match.BotChatText);
        json.WriteNumber("BotMatchChatSendTime"u8, match.BotChatOn);
        json.WriteBoolean("Conceded"u8, match.WasConceded);
        json.WriteNumber("ConcededBy"u8, match.ConcededBy);
        json.WriteBoolean("TimedOut"u8, match.WasTimedOut);
        WriteIds(json, "WinningPlayers", match.Winners);
        json.WriteString("GameEndDescription"u8, match.EndDescription);
        json.WriteNumber("MessageCount"u8, match.Messages.Count);
        json.WriteStartArray("ChatMessages"u8);
        foreach (var message in match.Messages)
        {
            json.WriteStartObject();
            json.WriteString("Body"u8, message.Text);
            json.WriteNumber("SentOn"u8, message.SentOn);
            json.WriteNumber("SentBy"u8, message.SentBy);
            json.WriteEndObject();
        }

        json.WriteEndArray();
        // Both values lengthen the time until the match expires. With 86400 seconds in the format,
        // 3600 extra and 600 away, the game is told 90600.
        long extra = match.ExtraSeconds + match.AwaySeconds;
        // The rules are only sent if they differ from those configured under the format's name.
        // Otherwise the member is missing, and FormatName has to be enough for the game.
        if (extra != 0 || format != settings.MatchFormats[format.FormatName])
        {
            // The node belongs to the settings and is used for all matches of this format. Without
            // the clone, the changes below would leak into the rules of other matches.
            var rules = settings.GameFormats[format.FormatName]!.DeepClone();
            rules["EnableExpiry"] = format.EnableExpiry;
            rules["ExpirySeconds"] = format.ExpirySeconds + extra;
            // A format without notifications gets an empty array rather than null.
            rules["ExpiryNotifications"] = new JsonArray([.. (format.ExpiryNotifications ?? []).Select(delay => JsonValue.Create(delay))]);
            json.WritePropertyName("FormatRules"u8);
            rules.WriteTo(json);
        }

        WriteOutcomes(json, match.Outcomes);
        // Without a planned bot turn, all of these members are missing, not null or empty.
        if (match.BotTurn is { } turn)
        {
            json.WriteNumber("BotActsOn"u8, turn.ActsOn);
            json.WriteString("BotNewMoveDescription"u8, turn.Description);
            json.WriteString("BotNextMovePNTitle"u8, turn.NotificationTitle);
            json.WriteString("BotNextMovePNBody"u8, turn.NotificationText);
            json.WriteBoolean("BotNextMoveCompleted"u8, turn.IsLast);
            json.WriteString("BotMatchCompletedText"u8, turn.EndDescription);
        }

        json.WriteEndObject();
        // The writer keeps its last bytes to itself until it is flushed. Without this, the end of
        // the object would be missing from the buffer.
        json.Flush();
        // Has to be a copy, because the buffer is disposed when the method returns.
        return text.Written.ToArray();
    }

    /// <summary>
    /// The passes are looked up by the match's first player, whoever is asking. MatchStore finds
    /// the file to delete in the same way, so the first player must stay first, and a match without
    /// players would throw here.
    /// </summary>
    public JsonNode ToJson(MatchRecord match, SocialCall call) =>
        Join(match.View, match.State, match.BotState, passes.Find(match.MatchId, match.Players[0], call));

    /// <summary>
    /// Does the same for a row of the match list, whose view and states come straight from their
    /// columns, without parsing the whole record.
    /// </summary>
    public JsonNode ToJson(ListedMatch match, SocialCall call) =>
        Join(match.View, match.State, match.BotState, passes.Find(match.MatchId, match.PlayerIds[0], call));

    /// <summary>Returns the match service's data about a player, which only that player may see.</summary>
    public JsonObject ToJson(long playerId, MatchPlayer player, IEnumerable<string> running) => new()
    {
        ["PlayerId"] = playerId,
        ["ActiveMatches"] = new JsonArray([.. running.Select(id => JsonValue.Create(id))]),
        ["RecentPlayerActivity"] = ToJson(player.RecentPlayers),
        ["MatchLimit"] = player.MatchLimit > 0 ? player.MatchLimit : settings.MatchLimit,
        ["ScheduledBotMatches"] = ToJson(player.ScheduledBots),
        ["PreviouslyScheduledBotMatches"] = ToJson(player.EarlierBots),
        ["InviteStrikes"] = player.InviteStrikes,
        ["InvitesSinceSeen"] = player.InvitesSinceSeen,
        ["InviteAcceptStrikes"] = player.InviteAcceptStrikes,
        ["LastInviteSent"] = player.LastInviteSent,
        ["LastInviteReceived"] = player.LastInviteReceived,
        ["LastQueuedForInvites"] = player.LastQueuedForInvites,
        ["PendingInvitations"] = new JsonArray([.. player.Invitations.Select(invitation =>
            new JsonObject { ["UniqueId"] = invitation.Id, ["SentOn"] = invitation.SentOn, ["FromPlayer"] = invitation.FromPlayer })]),
        ["Scores"] = new JsonObject(player.Scores.Select(score => KeyValuePair.Create(score.Key, (JsonNode?)JsonValue.Create(score.Value)))),
        ["BlockList"] = new JsonObject(player.Blocked.Select(id => KeyValuePair.Create(Key(id), (JsonNode?)JsonValue.Create(true)))),
    };

    /// <summary>Combines the members of two objects and the records into one object.</summary>
    private static JsonNode Join(ReadOnlyMemory<byte> view, ReadOnlyMemory<byte> state, ReadOnlyMemory<byte> botState, ReadOnlyMemory<byte> passes) => RawJson.Join(
        view[..^1], state.IsEmpty ? default : _stateName, state, botState.IsEmpty ? default : _botStateName, botState, _comma, passes[1..]);

    /// <summary>
    /// Writes one object per possible winner, with the score and change of each player under
    /// Results, all keyed by player id. Without outcomes, the MatchStakes member is left out. The
    /// writer doesn't check for duplicate names, so each winner may only occur once.
    /// </summary>
    private static void WriteOutcomes(Utf8JsonWriter json, IReadOnlyCollection<MatchOutcome> outcomes)
    {
        if (outcomes.Count == 0)
        {
            return;
        }

        json.WriteStartObject("MatchStakes"u8);
        foreach (var outcome in outcomes)
        {
            json.WriteStartObject(Key(outcome.Winner));
            json.WriteStartObject("Results"u8);
            foreach (var change in outcome.Changes)
            {
                json.WriteStartObject(Key(change.PlayerId));
                json.WriteNumber("BaseScore"u8, change.Score);
                json.WriteNumber("Delta"u8, change.Change);
                json.WriteEndObject();
            }

            json.WriteEndObject();
            json.WriteEndObject();
        }

        json.WriteEndObject();
    }

    /// <summary>
    /// Keeps the order of the ids, and writes an empty array if there are none.
    /// </summary>
    private static void WriteIds(Utf8JsonWriter json, string name, IEnumerable<long> ids)
    {
        json.WriteStartArray(name);
        foreach (long id in ids)
        {
            json.WriteNumberValue(id);
        }

        json.WriteEndArray();
    }

    private static JsonArray ToJson(IEnumerable<ScheduledBot> scheduled) => [.. scheduled.Select(bot =>
        new JsonObject { ["UniqueId"] = bot.Id, ["FiresOn"] = bot.FiresOn, ["Opponent"] = bot.BotId })];

    private static JsonArray ToJson(IEnumerable<long> ids) => [.. ids.Select(id => JsonValue.Create(id))];

    /// <summary>
    /// Names in JSON must be strings, so ids used as keys are formatted here. The invariant culture
    /// keeps them the same whatever the server's language settings are.
    /// </summary>
    private static string Key(long id) => id.ToString(CultureInfo.InvariantCulture);
}
