using System.Globalization;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>Matches as games read them.</summary>
internal sealed class MatchView(SocialSettings settings, MatchKeeper keeper, RoomPasses passes, SignedUrls urls)
{
    public JsonObject ToJson(MatchRecord match, SocialCall call)
    {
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
            ["CanBeExpired"] = keeper.FormatOf(match).EnableExpiry,
            ["Stakes"] = match.Stakes,
            ["IsBotMatch"] = match.IsBotMatch,
            ["LastBotMoveOn"] = match.LastBotMoveOn,
            ["Conceded"] = match.WasConceded,
            ["ConcededBy"] = match.ConcededBy,
            ["TimedOut"] = match.WasTimedOut,
            ["WinningPlayers"] = ToJson(match.Winners),
            ["GameEndDescription"] = match.EndDescription,
            ["MessageCount"] = match.Messages.Count,
            ["ChatMessages"] = new JsonArray([.. match.Messages.Select(message =>
                new JsonObject { ["Body"] = message.Text, ["SentOn"] = message.SentOn, ["SentBy"] = message.SentBy })]),
            ["DepositedStakes"] = new JsonObject(match.Deposits.Select(deposit => KeyValuePair.Create(Key(deposit.Key), (JsonNode?)JsonValue.Create(deposit.Value)))),
            ["BotMatchChatText"] = match.BotChatText,
            ["BotMatchChatSendTime"] = match.BotChatOn,
            ["ReadStorageURL"] = ToJson(match, call, "Get"),
            ["WriteStorageURL"] = ToJson(match, call, "Post"),
            ["ChatRoomConfiguration"] = passes.Make(call.PlayerId, new("match-" + match.MatchId, "GameRoom") { CreatedOn = match.CreatedOn }),
        };
        if (match.ExtraSeconds > 0)
        {
            json["FormatRules"] = settings.Formats[match.Format]!.DeepClone();
            json["FormatRules"]!["ExpirySeconds"] = keeper.FormatOf(match).ExpirySeconds + match.ExtraSeconds;
        }

        if (match.Outcomes.Count > 0)
        {
            json["MatchStakes"] = new JsonObject(match.Outcomes.Select(outcome => KeyValuePair.Create(Key(outcome.Winner), (JsonNode?)new JsonObject
            {
                ["Results"] = new JsonObject(outcome.Changes.Select(change => KeyValuePair.Create(
                    Key(change.PlayerId), (JsonNode?)new JsonObject { ["BaseScore"] = change.Score, ["Delta"] = change.Change }))),
            })));
        }

        if (!match.State.IsEmpty)
        {
            json["SerializedGameState"] = RawJson.From(match.State.Memory);
        }

        if (match.BotTurn is { } turn)
        {
            json["BotNextMoveRaw"] = RawJson.From(turn.State.Memory);
            json["BotActsOn"] = turn.ActsOn;
            json["BotNewMoveDescription"] = turn.Description;
            json["BotNextMovePNTitle"] = turn.NotificationTitle;
            json["BotNextMovePNBody"] = turn.NotificationText;
            json["BotNextMoveCompleted"] = turn.IsLast;
            json["BotMatchCompletedText"] = turn.EndDescription;
        }

        return json;
    }

    /// <summary>What the match service knows of a player. Nobody else gets it.</summary>
    public JsonObject ToJson(long playerId, MatchPlayer player, List<string> running) => new()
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

    private static JsonArray ToJson(IEnumerable<ScheduledBot> scheduled) => [.. scheduled.Select(bot =>
        new JsonObject { ["UniqueId"] = bot.Id, ["FiresOn"] = bot.FiresOn, ["Opponent"] = bot.BotId })];

    private static string Key(long id) => id.ToString(CultureInfo.InvariantCulture);

    private JsonObject ToJson(MatchRecord match, SocialCall call, string action)
    {
        var blob = new BlobKey(match.CreatedBy, "Match", match.MatchId);
        var (url, expiresOn) = urls.Make(call.Body.Address, blob, isForWriting: action == "Post");
        return new()
        {
            ["Action"] = action,
            ["FullUrl"] = url,
            ["BlobName"] = blob.Name,
            ["BlobId"] = blob.Id,
            ["ExpiresOn"] = expiresOn.ToUnixTimeSeconds(),
        };
    }

    private static JsonArray ToJson(IEnumerable<long> ids) => [.. ids.Select(id => JsonValue.Create(id))];
}
