/*
 * Turns requests about players' profiles into SocialDeed objects. Read picks the handler by action
 * name; the handler reads and limits the request's values first, and the delegates it returns do
 * the database work later, when SocialService gives them a connection. A game start is the largest
 * case: its First delegate stores the profile and session, then the main delegate reads everything
 * back into one response. ReadProfile builds the profile to store, and DescribePlayer builds the
 * one that its owner sees.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Actions about players' profiles, and about finding other players.</summary>
internal sealed partial class PlayerActions(
    SocialSettings settings, Sessions sessions, Profiles profiles, Bots bots, Follows follows, NetworkUsers networkUsers, Devices devices, Blobs blobs,
    InstallAttributions attributions, TeamView teams, LeagueSettings leagueRules, Leagues leagues, LiveOpsCalendar liveOps, Events events, MatchActions matches,
    Notifications notifications, Pushes pushes, WordFilter words, GivenNames givenNames, Newcomers newcomers, TimeProvider time, ILogger<PlayerActions> log) : ISocialActions
{
    private const int MaxAddressLength = 16 << 10;
    private const int MaxLanguageLength = 35;
    private const int MaxProfiles = 500;
    private const int MaxUtcOffset = 14 * 3600;
    private const int ShownFollowers = 100;

    /// <summary>Limits how often a player's game can start, because a start takes as much time as a hundred other requests.</summary>
    private readonly Attempts _starts = new(30, TimeSpan.FromSeconds(2), time);

    /// <summary>
    /// Null for an unknown action tells SocialService to ask the next ISocialActions.
    /// </summary>
    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "Init" => Init(call),
        "UpdateMeta" => UpdateMeta(call),
        "UpdateScreenName" => UpdateScreenName(call),
        "UpdatePrivateProfile" => UpdatePrivateProfile(call),
        "UpdateProfilePicture" => UpdatePicture(call),
        "UpdateFollowing" => UpdateFollowing(call),
        "ClaimInstallAttribution" => ClaimNewcomers(call),
        "ResolveProfiles" => Resolve(call),
        "Search/FindPlayer" => FindPlayers(call),
        "SocialNetwork" => Connect(call),
        "PlayerReporting/ProfilePicture" => ReportPicture(call),
        _ => null,
    };

    /// <summary>
    /// Keyed by player ID as text, so the profiles must have distinct IDs: JsonObject doesn't
    /// accept the same key twice.
    /// </summary>
    public static JsonObject ToJson(IEnumerable<Profile> found, SocialCall call) => new(found.Select(profile =>
        KeyValuePair.Create(profile.PlayerId.ToString(CultureInfo.InvariantCulture), (JsonNode?)profile.ToJson(call.Body.Number("AppId")))));

    /// <summary>Handles the start of a game. The long response is created outside of the transaction, and isn't stored.</summary>
    private SocialDeed Init(SocialCall call)
    {
        // Counted per player and checked before a deed exists, so a refused start stores no
        // profile or session.
        if (!_starts.Take(call.PlayerId.ToString(CultureInfo.InvariantCulture)))
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        var profile = ReadProfile(call);
        // Shared by both delegates: First sets it, and the response reads it afterwards. This
        // works because SocialService awaits First before it runs the main delegate.
        bool isNew = false;
        return SocialDeed.Look(connection =>
        {
            // DescribePlayer refuses a player without a profile, so this relies on First having
            // entered one.
            var answer = TellPlayer(connection, call);
            answer["IsNew"] = isNew;
            answer["Friends"] = ToList(FindFriends(connection, call), call);
            answer["Bots"] = ToJson(bots.All.Keys);
            answer["AvatarOptions"] = new JsonArray([.. settings.Avatars.Select(avatar => JsonValue.Create(avatar))]);
            answer["MatchState"] = matches.Tell(connection, call);
            answer["TeamConfiguration"] = teams.Rules;
            answer["TeamEmblemOptions"] = teams.Emblems;
            answer["MyTeam"] = teams.Find(connection, call);
            answer["League"] = leagueRules.ToJson();
            answer["LeagueLeaderboard"] = leagues.ToJson(connection, leagues.Find(connection, call.PlayerId, call.Now), call.Now);
            answer["LiveOpsInit"] = liveOps.ToJson(call.Now);
            answer["EventInit"] = events.ToJson(connection, call);
            answer["Chat"] = new JsonObject
            {
                ["ChatUrl"] = SocketEndpoint.Locate(call.Body.Address),
                ["Enabled"] = true,
                ["Rooms"] = teams.FindRoom(connection, call.PlayerId) is { } room ? new JsonArray(room) : [],
            };
            return answer;
        }) with
        {
            First = connection =>
            {
                // Must come before profiles.Enter, which inserts the missing row; after it, every
                // player would look known.
                isNew = profiles.Find(connection, call.PlayerId) is null;
                profiles.Enter(connection, profile);
                sessions.Enter(connection, call.Player);
                newcomers.Enter(connection, call.PlayerId, call.Body.Sender);
                leagues.AllowBots(connection, call.PlayerId, call.Body.Flag("AllowBotsInLeagues"));
                leagues.Enter(connection, call.PlayerId, call.Now);
                matches.Enter(connection, call);
                // Runs only in SocialCall.Finish, after this change is committed and the response
                // has been read.
                call.Afterwards(() => pushes.CloseOlder(call.Player));
            },
        };
    }

    private SocialDeed UpdateMeta(SocialCall call)
    {
        // The profile also carries a name, a random avatar and a language, but the SQL of
        // Profiles.UpdateMeta writes only level, meta, score, last activity and offset.
        var profile = ReadProfile(call);
        return SocialDeed.Change(connection => profiles.UpdateMeta(connection, profile));
    }

    private SocialDeed Resolve(SocialCall call)
    {
        // Distinct comes before Take so that repeated IDs don't use up places, and because ToJson
        // needs unique keys. Of 700 different IDs, the first 500 are looked up; unknown ones are
        // missing from the results.
        var ids = call.Body.Numbers("PlayerIds").Distinct().Take(MaxProfiles).ToList();
        return SocialDeed.Look(connection => new() { ["Results"] = ToJson(matches.Show(connection, call, profiles.FindAll(connection, ids)), call) });
    }

    private SocialDeed FindPlayers(SocialCall call)
    {
        // Without a search term the text is empty, and Profiles.Search then returns nothing.
        string term = call.Body.Parts("QueryArgs").FirstOrDefault()?.Text("SearchTerm") ?? "";
        // With Count 50 and Offset 100, Profiles.Search reads up to 150 matching players, skips
        // 100 and returns at most 50, with relevancies from 50 downwards. A negative Count becomes
        // 0.
        int count = Math.Clamp(call.Body.Int("Count"), 0, MaxProfiles);
        int offset = Math.Max(call.Body.Int("Offset"), 0);
        return SocialDeed.Search(connection => new() { ["SearchResults"] = ToJson(matches.Show(connection, call, profiles.Search(connection, term, count, offset)), call) });
    }

    /// <summary>Returns the player's own profile, including data that nobody else may see.</summary>
    public JsonObject DescribePlayer(SqliteConnection connection, SocialCall call)
    {
        var profile = profiles.Find(connection, call.PlayerId) ?? throw new RefusedException(ErrorCodes.UnreadableRequest);
        var (privateName, privateAvatar) = profiles.FindPrivate(connection, call.PlayerId);
        // Profile.ToJson writes 0 as the picture's time while it is hidden. Clearing the flag in
        // this copy lets the owner still see the real time; the stored profile is unchanged.
        var json = (profile with { IsPictureHidden = false }).ToJson(call.Body.Number("AppId"));
        json["PrivateName"] = privateName;
        json["CustomAvatarUrl"] = privateAvatar;
        json["FollowerCount"] = follows.CountFollowers(connection, call.PlayerId);
        json["FollowerPlayerIds"] = ToJson(follows.FindFollowers(connection, call.PlayerId, matches.FindRecentOpponents(connection, call.PlayerId), ShownFollowers));
        json["FollowingPlayerIds"] = ToJson(follows.FindFollowed(connection, call.PlayerId));
        json["HasAttributedInstall"] = attributions.IsAttributed(connection, call.PlayerId);
        json["InstallAttributions"] = ToJson(attributions.FindClaimable(connection, call.PlayerId));
        json["DeviceTokens"] = new JsonArray([.. devices.FindAll(connection, call.PlayerId).Select(device =>
            new JsonObject { ["IDFA"] = device.DeviceId, ["Token"] = device.Token, ["Platform"] = device.Platform })]);
        json["SocialNetworkSettings"] = networkUsers.Find(connection, call.PlayerId) is { } user ? new JsonObject { ["FacebookSettings"] = user.ToJson() } : [];
        leagues.Tell(connection, call, json);
        // The key is left out entirely when there is no state.
        if (teams.FindState(connection, call) is { } state)
        {
            json["TeamMemberState"] = state;
        }

        return json;
    }

    private JsonObject TellPlayer(SqliteConnection connection, SocialCall call) => new() { ["CurrentPlayer"] = DescribePlayer(connection, call) };

    private static JsonArray ToList(IEnumerable<Profile> found, SocialCall call) => [.. found.Select(profile => profile.ToJson(call.Body.Number("AppId")))];

    private static JsonArray ToJson(IEnumerable<long> ids) => [.. ids.Select(id => JsonValue.Create(id))];

    /// <summary>Returns an avatar for a new player. The fox isn't used, because it is the first opponent.</summary>
    private string PickFace()
    {
        // At least one avatar other than the fox must be configured. With an empty array Next(0)
        // returns 0, the index is out of range, and each game start and meta update fails, because
        // ReadProfile picks a face even for known players.
        string[] faces = [.. settings.Avatars.Where(face => face != "fox")];
        return faces[Random.Shared.Next(faces.Length)];
    }

    /// <summary>Reads the player's profile from the request, with a name and an avatar in case the player is new.</summary>
    private Profile ReadProfile(SocialCall call)
    {
        // Values that are too long or invalid are ignored, so that the game can start in any case.
        return new(
            call.PlayerId, givenNames.Of(call.PlayerId), Profile.CannedAvatar(PickFace()),
            Math.Clamp(call.Body.Int("Level"), 0, Profile.MaxLevel))
        {
            // An empty meta, an empty language and a null offset make the SQL in Profiles keep the
            // stored values. An offset of 60,000 becomes 50,400, while a missing one stays null,
            // because 0 is a valid offset. Level has no such marker: its clamped number overwrites
            // the stored one.
            Meta = ProfileMeta.Clean(call.Body.Text("ClientMeta")),
            Language = call.Body.Text("Language") is { Length: <= MaxLanguageLength } language ? language : "",
            UtcOffset = call.Body.Has("UtcOffset") ? Math.Clamp(call.Body.Int("UtcOffset"), -MaxUtcOffset, MaxUtcOffset) : null,
            ProgressionScore = Math.Clamp(call.Body.Int("ProgressionScore"), 0, Profile.MaxLevel),
        };
    }
}
