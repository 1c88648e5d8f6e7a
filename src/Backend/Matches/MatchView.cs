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
            ["ReadStorageURL"] = ToJson(match, call, "Get"),
            ["WriteStorageURL"] = ToJson(match, call, "Post"),
            ["ChatRoomConfiguration"] = passes.Make(call.PlayerId, new("match-" + match.MatchId, "GameRoom") { CreatedOn = match.CreatedOn }),
        };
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

    public JsonObject ToJson(long playerId, MatchPlayer player, List<string> running) => new()
    {
        ["PlayerId"] = playerId,
        ["ActiveMatches"] = new JsonArray([.. running.Select(id => JsonValue.Create(id))]),
        ["Scores"] = new JsonObject(player.Scores.Select(score => KeyValuePair.Create(score.Key, (JsonNode?)JsonValue.Create(score.Value)))),
        ["BlockList"] = new JsonObject(player.Blocked.Select(id => KeyValuePair.Create(id.ToString(CultureInfo.InvariantCulture), (JsonNode?)JsonValue.Create(true)))),
        ["MatchLimit"] = player.MatchLimit > 0 ? player.MatchLimit : settings.MatchLimit,
    };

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
