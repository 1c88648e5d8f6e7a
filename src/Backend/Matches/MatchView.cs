using System.Buffers;
using System.Globalization;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Matches as games read them. What is the same for all who sit at a table is written once for each move, since games ask for it far
/// more often.
/// </summary>
internal sealed class MatchView(SocialSettings settings, TablePasses passes)
{
    /// <summary>Writes what all may see of a match, without the game's own records.</summary>
    public byte[] Write(MatchRecord match)
    {
        var format = settings.FormatOf(match);
        var json = new JsonObject
        {
            ["UniqueId"] = match.MatchId,
            ["Status"] = match.Status,
            ["FormatName"] = match.Format,
            ["Locale"] = match.Locale,
            ["Players"] = ToJson(match.Players),
            ["CreatedBy"] = match.CreatedBy,
            ["ActivePlayer"] = match.ActivePlayer,
            ["TurnCount"] = match.TurnCount,
            ["CreatedOn"] = match.CreatedOn,
            ["LastMoveOn"] = match.LastMoveOn,
            ["FinishedOn"] = match.FinishedOn,
            ["LastMoveShortDescription"] = match.TurnDescription,
            ["LastMoveMeta"] = match.TurnMeta,
            ["GameMeta"] = match.GameMeta,
            ["Difficulty"] = match.Difficulty,
            ["Source"] = match.Source,
            ["QueueName"] = match.Queue,
            ["HasQueuedForPartner"] = match is { IsEnded: false, Players.Count: 1 },
            ["IsActiveMatch"] = match.IsActiveMatch,
            ["IsRematch"] = match.RematchOf.Length > 0,
            ["InvitationId"] = match.InvitationId,
            ["WasSilentInvite"] = match.WasQuietInvitation,
            ["CanBeExpired"] = format.EnableExpiry,
            ["Stakes"] = match.Stakes,
            ["DepositedStakes"] = new JsonObject(match.Deposits.Select(deposit => KeyValuePair.Create(Key(deposit.Key), (JsonNode?)JsonValue.Create(deposit.Value)))),
            ["IsBotMatch"] = match.IsBotMatch,
            ["LastBotMoveOn"] = match.LastBotMoveOn,
            ["BotMatchChatText"] = match.BotChatText,
            ["BotMatchChatSendTime"] = match.BotChatOn,
            ["Conceded"] = match.WasConceded,
            ["ConcededBy"] = match.ConcededBy,
            ["TimedOut"] = match.WasTimedOut,
            ["WinningPlayers"] = ToJson(match.Winners),
            ["GameEndDescription"] = match.EndDescription,
            ["MessageCount"] = match.Messages.Count,
            ["ChatMessages"] = new JsonArray([.. match.Messages.Select(message =>
                new JsonObject { ["Body"] = message.Text, ["SentOn"] = message.SentOn, ["SentBy"] = message.SentBy })]),
        };
        if (match.ExtraSeconds + match.AwaySeconds is not 0 and var extra)
        {
            json["FormatRules"] = settings.GameFormats[format.FormatName]!.DeepClone();
            json["FormatRules"]!["ExpirySeconds"] = format.ExpirySeconds + extra;
        }

        if (match.Outcomes.Count > 0)
        {
            json["MatchStakes"] = new JsonObject(match.Outcomes.Select(outcome => KeyValuePair.Create(Key(outcome.Winner), (JsonNode?)new JsonObject
            {
                ["Results"] = new JsonObject(outcome.Changes.Select(change => KeyValuePair.Create(
                    Key(change.PlayerId), (JsonNode?)new JsonObject { ["BaseScore"] = change.Score, ["Delta"] = change.Change }))),
            })));
        }

        if (match.BotTurn is { } turn)
        {
            json["BotActsOn"] = turn.ActsOn;
            json["BotNewMoveDescription"] = turn.Description;
            json["BotNextMovePNTitle"] = turn.NotificationTitle;
            json["BotNextMovePNBody"] = turn.NotificationText;
            json["BotNextMoveCompleted"] = turn.IsLast;
            json["BotMatchCompletedText"] = turn.EndDescription;
        }

        return RawJson.Write(json);
    }

    public JsonNode ToJson(MatchRecord match, SocialCall call) =>
        Join(match.View, match.State, match.BotState, passes.Find(match.MatchId, match.Players[0], call));

    public JsonNode ToJson(ListedMatch match, SocialCall call) =>
        Join(match.View, match.State, match.BotState, passes.Find(match.MatchId, match.PlayerIds.First(), call));

    /// <summary>What the match service knows of a player. Nobody else gets it.</summary>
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

    /// <summary>Puts the members of two objects and the records into one object.</summary>
    private static JsonNode Join(ReadOnlyMemory<byte> view, ReadOnlyMemory<byte> state, ReadOnlyMemory<byte> botState, ReadOnlyMemory<byte> passes)
    {
        var json = new ArrayBufferWriter<byte>(view.Length + state.Length + botState.Length + passes.Length + 60);
        json.Write(view.Span[..^1]);
        if (!state.IsEmpty)
        {
            json.Write(",\"SerializedGameState\":"u8);
            json.Write(state.Span);
        }

        if (!botState.IsEmpty)
        {
            json.Write(",\"BotNextMoveRaw\":"u8);
            json.Write(botState.Span);
        }

        json.Write(","u8);
        json.Write(passes.Span[1..]);
        return RawJson.From(json.WrittenMemory)!;
    }

    private static JsonArray ToJson(IEnumerable<ScheduledBot> scheduled) => [.. scheduled.Select(bot =>
        new JsonObject { ["UniqueId"] = bot.Id, ["FiresOn"] = bot.FiresOn, ["Opponent"] = bot.BotId })];

    private static JsonArray ToJson(IEnumerable<long> ids) => [.. ids.Select(id => JsonValue.Create(id))];

    private static string Key(long id) => id.ToString(CultureInfo.InvariantCulture);
}
