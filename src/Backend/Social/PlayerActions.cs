using System.Globalization;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>Who the players are to each other: their profiles, and how they find each other.</summary>
internal sealed partial class PlayerActions(
    SocialSettings settings, Sessions sessions, Profiles profiles, Bots bots, MatchActions matches, Pushes pushes) : ISocialActions
{
    private const int _maxMetaLength = 16 << 10;
    private const int _maxLanguageLength = 35;
    private const int _maxProfiles = 500;

    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "Init" => Init(call),
        "UpdateMeta" => UpdateMeta(call),
        "UpdateScreenName" => UpdateScreenName(call),
        "ResolveProfiles" => Resolve(call),
        "Search/FindPlayer" => FindPlayers(call),
        _ => null,
    };

    private SocialDeed Init(SocialCall call)
    {
        var profile = ReadProfile(call);
        return SocialDeed.Change(connection =>
        {
            bool isNew = profiles.Find(connection, call.PlayerId) is null;
            profiles.Enter(connection, profile);
            sessions.Enter(connection, call.Player);
            call.Afterwards(() => pushes.CloseOlder(call.Player));
            return new()
            {
                ["CurrentPlayer"] = profiles.Find(connection, call.PlayerId)!.ToJson(call.Body.Number("AppId")),
                ["IsNew"] = isNew,
                ["Friends"] = new JsonArray(),
                ["Bots"] = new JsonArray([.. bots.All.Keys.Select(id => JsonValue.Create(id))]),
                ["AvatarOptions"] = new JsonArray([.. settings.Avatars.Select(avatar => JsonValue.Create(avatar))]),
                ["MatchState"] = matches.Enter(connection, call),
                ["Chat"] = new JsonObject { ["ChatUrl"] = SocketEndpoint.Locate(call.Body.Address), ["Enabled"] = true, ["Rooms"] = new JsonArray() },
            };
        });
    }

    private SocialDeed UpdateMeta(SocialCall call)
    {
        var profile = ReadProfile(call);
        return SocialDeed.Change(connection => profiles.UpdateMeta(connection, profile));
    }

    private SocialDeed Resolve(SocialCall call)
    {
        var ids = call.Body.Numbers("PlayerIds").Distinct().Take(_maxProfiles).ToList();
        return SocialDeed.Look(connection => new() { ["Results"] = ToJson(profiles.FindAll(connection, ids), call) });
    }

    private SocialDeed FindPlayers(SocialCall call)
    {
        string term = call.Body.Parts("QueryArgs").FirstOrDefault()?.Text("SearchTerm") ?? "";
        int count = Math.Clamp(call.Body.Int("Count"), 0, _maxProfiles);
        int offset = Math.Max(call.Body.Int("Offset"), 0);
        return SocialDeed.Look(connection => new() { ["SearchResults"] = ToJson(profiles.Search(connection, term, count, offset), call) });
    }

    public static JsonObject ToJson(IEnumerable<Profile> found, SocialCall call) => new(found.Select(profile =>
        KeyValuePair.Create(profile.PlayerId.ToString(CultureInfo.InvariantCulture), (JsonNode?)profile.ToJson(call.Body.Number("AppId")))));

    /// <summary>What the game says of its player, with a name and a face for somebody new.</summary>
    private Profile ReadProfile(SocialCall call)
    {
        string meta = call.Body.Text("ClientMeta");
        string language = call.Body.Text("Language");
        return meta.Length > _maxMetaLength || language.Length > _maxLanguageLength
            ? throw new RefusedException(ErrorCodes.UnreadableRequest)
            : new Profile(
                call.PlayerId, $"Player#{call.PlayerId}", Profile.CannedAvatar(settings.Avatars[call.PlayerId % settings.Avatars.Length]), call.Body.Int("Level"))
            {
                Meta = meta,
                Language = language,
                ProgressionScore = call.Body.Int("ProgressionScore"),
            };
    }
}
