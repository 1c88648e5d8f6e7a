using System.Globalization;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>Brings players together: so far it tells a game that starts who the player is and who else is there.</summary>
internal sealed partial class SocialService(IConfiguration configuration, Sessions sessions, Profiles profiles, Bots bots) : IJsonService
{
    private const int _maxMetaLength = 16 << 10;
    private const int _maxLanguageLength = 35;
    private const int _maxProfiles = 500;
    private readonly SocialSettings _settings = SocialSettings.Read(configuration);

    public JsonObject Answer(ServiceCall call)
    {
        long playerId = sessions.Require(call).PlayerId;
        return call.Action switch
        {
            "Init" => Init(playerId, call),
            "UpdateMeta" => UpdateMeta(playerId, call),
            "UpdateScreenName" => UpdateScreenName(playerId, call),
            "ResolveProfiles" => new() { ["Results"] = ResolveProfiles(call.Numbers("PlayerIds").Distinct().Take(_maxProfiles), call) },
            _ => throw new RefusedException(ErrorCodes.UnreadableRequest),
        };
    }

    private JsonObject Init(long playerId, ServiceCall call)
    {
        bool isNew = profiles.Find(playerId) is null;
        profiles.Enter(ReadProfile(playerId, call));
        return new()
        {
            ["CurrentPlayer"] = profiles.Find(playerId)!.ToJson(call.Number("AppId")),
            ["IsNew"] = isNew,
            ["Friends"] = new JsonArray(),
            ["Bots"] = new JsonArray([.. bots.All.Keys.Select(id => JsonValue.Create(id))]),
            ["AvatarOptions"] = new JsonArray([.. _settings.Avatars.Select(avatar => JsonValue.Create(avatar))]),
            ["MatchState"] = new JsonObject
            {
                ["Formats"] = _settings.Formats.DeepClone(),
                ["MatchParticipant"] = new JsonObject
                {
                    ["PlayerId"] = playerId,
                    ["MatchLimit"] = _settings.MatchLimit,
                    ["Scores"] = call.Parts("DefaultMatchmakingScores").FirstOrDefault()?.ToJson(),
                },
                ["MatchData"] = new JsonObject(),
                ["PlayerProfiles"] = ResolveProfiles(bots.All.Keys, call),
                ["ExpiryEnabled"] = true,
                ["ExpirySeconds"] = _settings.ExpirySeconds,
                ["ExpiryReminders"] = new JsonArray([.. _settings.ExpiryReminders.Select(seconds => JsonValue.Create(seconds))]),
            },
        };
    }

    private JsonObject UpdateMeta(long playerId, ServiceCall call)
    {
        profiles.UpdateMeta(ReadProfile(playerId, call));
        return [];
    }

    private JsonObject ResolveProfiles(IEnumerable<long> playerIds, ServiceCall call) => new(
        from id in playerIds
        let profile = bots.All.GetValueOrDefault(id) ?? profiles.Find(id)
        where profile is not null
        select KeyValuePair.Create(id.ToString(CultureInfo.InvariantCulture), (JsonNode?)profile.ToJson(call.Number("AppId"))));

    /// <summary>What the game says of its player, with a name and a face for somebody new.</summary>
    private Profile ReadProfile(long playerId, ServiceCall call)
    {
        string meta = call.Text("ClientMeta");
        string language = call.Text("Language");
        return meta.Length > _maxMetaLength || language.Length > _maxLanguageLength
            ? throw new RefusedException(ErrorCodes.UnreadableRequest)
            : new Profile(playerId, $"Player#{playerId}", Profile.CannedAvatar(_settings.Avatars[playerId % _settings.Avatars.Length]), (int)call.Number("Level"))
            {
                Meta = meta,
                Language = language,
                ProgressionScore = (int)call.Number("ProgressionScore"),
            };
    }
}
