using System.Globalization;

namespace Studio.Game;

/// <summary>Caches the player's own profile and those of all other players seen in this session.</summary>
public sealed class ProfileManager(SocialManager social)
{
    /// <summary>Profiles that are older than this are reloaded when they are shown.</summary>
    private const double FreshSeconds = 300;

    private readonly Dictionary<long, PlayerProfile> _profiles = [];
    private readonly Dictionary<long, double> _knownSince = [];

    /// <summary>Outdated profiles that will be reloaded in a single request.</summary>
    private readonly List<long> _old = [];

    /// <summary>Raised when the player's own profile has changed.</summary>
    public event Action<PlayerProfile>? OnMyProfileUpdated;

    /// <summary>Raised when a player's name or picture has changed.</summary>
    public event Action<PlayerProfile>? OnProfileChanged;

    /// <summary>The pictures that players have uploaded.</summary>
    public ProfileImageCache Images { get; } = new();

    /// <summary>Null until the service has answered.</summary>
    public PlayerProfile? Me { get; private set; }

    /// <summary>The avatars that players can choose from, by the name of their picture.</summary>
    public List<string> AvailableProfileImages { get; } = [];

    public void Init(InitSocialResult result)
    {
        Me = result.Me;
        if (Me is not null)
        {
            Add(Me);
        }

        AvailableProfileImages.AddRange((result.RawResponse.SafeGetList("AvatarOptions") ?? []).OfType<string>().Where(name => name.Length > 0));
    }

    public void UpdateMyProfile(PlayerProfile profile)
    {
        Me = profile;
        Add(profile);
        OnMyProfileUpdated?.Invoke(profile);
    }

    public void Add(PlayerProfile profile)
    {
        var known = _profiles.GetValueOrDefault(profile.PlayerId);
        _profiles[profile.PlayerId] = profile;
        _knownSince[profile.PlayerId] = GameApp.Current.Clock.RealTime;
        if (known is not null && (known.ScreenName, known.AvatarUrl, known.ProfilePictureTimestamp) != (profile.ScreenName, profile.AvatarUrl, profile.ProfilePictureTimestamp))
        {
            OnProfileChanged?.Invoke(profile);
        }
    }

    /// <summary>Reloads a player's profile if it is outdated. Changes are reported by <see cref="OnProfileChanged"/>.</summary>
    public void Renew(long playerId)
    {
        double now = GameApp.Current.Clock.RealTime;
        if (playerId > 0 && !social.Bots.IsBot(playerId) && _knownSince.TryGetValue(playerId, out double since) && now - since > FreshSeconds)
        {
            _knownSince[playerId] = now;
            _old.Add(playerId);
            if (_old.Count == 1)
            {
                RenewAll().WrapErrors();
            }
        }
    }

    private async Task RenewAll()
    {
        List<long> old;
        try
        {
            await GameApp.Current.Waits.NextFrame();
        }
        finally
        {
            old = [.. _old];
            _old.Clear();
        }

        await LoadPlayerProfiles(old, anew: true);
    }

    public PlayerProfile? GetCachedProfile(long playerId) => _profiles.GetValueOrDefault(playerId);

    public bool HasPlayerProfileCached(long playerId) => _profiles.ContainsKey(playerId);

    /// <summary>Updates the team in the cached profiles.</summary>
    public void UpdatePlayerProfilesFromTeam(Team? team)
    {
        if (Me is { } me)
        {
            (me.GuildId, me.GuildEmblem) = (team?.TeamId ?? -1, team?.Emblem ?? "");
        }

        foreach (var profile in team is null ? [] : _profiles.Values.AsEnumerable())
        {
            bool isMember = team!.GetMember(profile.PlayerId) is not null;
            if (isMember || profile.GuildId == team.TeamId)
            {
                (profile.GuildId, profile.GuildEmblem) = isMember ? (team.TeamId, team.Emblem) : (0, "");
            }
        }
    }

    /// <summary>Sends the player's public data to the service.</summary>
    public async Task<bool> UpdatePlayerMeta(string meta, int level, int progressionScore) =>
        !social.IsOffline && (await social.PostCommand(new ServiceCommand<ServiceReply>("UpdateMeta")
        {
            Arguments = new()
            {
                ["ClientMeta"] = meta,
                ["Level"] = level,
                ["ProgressionScore"] = progressionScore,
                ["UtcOffset"] = (int)GameApp.Current.Clock.UtcOffset.TotalSeconds,
            },
        })).Successful;

    /// <summary>Returns the profiles of players. Only missing ones are requested from the service.</summary>
    /// <param name="playerIds">The ids of the players.</param>
    /// <param name="anew">Reloads all of them, since they may have changed.</param>
    public async Task<Dictionary<long, PlayerProfile>> LoadPlayerProfiles(IEnumerable<long> playerIds, bool anew = false)
    {
        var wanted = playerIds.Distinct().ToList();
        var missing = wanted.FindAll(id => anew || !_profiles.ContainsKey(id));
        if (missing.Count > 0 && !social.IsOffline)
        {
            var reply = await social.PostCommand(new ServiceCommand<ProfilesReply>("ResolveProfiles")
            {
                Arguments = new() { ["PlayerIds"] = missing },
                Read = (reply, json) => reply.Profiles = ReadProfiles(json.SafeGetDict("Results")),
            });
            AddAll(reply.Profiles);
        }

        return wanted.Where(_profiles.ContainsKey).ToDictionary(id => id, id => _profiles[id]);
    }

    /// <summary>Finds players by name. Only returns those with the same language as this player, or null if the service doesn't answer.</summary>
    public async Task<List<PlayerProfile>?> SearchForPlayers(string searchTerm, int count, int offset)
    {
        var reply = await social.PostCommand(new ServiceCommand<ProfilesReply>("Search")
        {
            Query = new() { ["SearchAction"] = "FindPlayer" },
            Arguments = new()
            {
                ["SearchType"] = "ByScreenName",
                ["QueryArgs"] = new Dictionary<string, object?> { ["SearchTerm"] = searchTerm },
                ["Count"] = count,
                ["Offset"] = offset,
            },
            Read = (reply, json) => reply.Profiles = ReadProfiles(json.SafeGetDict("SearchResults")),
        });
        if (!reply.Successful)
        {
            return null;
        }

        AddAll(reply.Profiles);
        return [.. reply.Profiles.Values.Where(profile => profile is { IsMe: false, IsDeleted: false } && SpeaksMyLanguage(profile))];
    }

    /// <summary>Returns the request for the URL of an uploaded picture: the player's own, or another player's for download.</summary>
    public static DesiredUrl PictureUrl(SignedUrlAction action, long? owner = null) => new(
        action, "ProfilePicture", PlayerProfile.UploadedProfilePictureAvatarUrl, owner?.ToString(CultureInfo.InvariantCulture) ?? "");

    /// <summary>Adds profiles that were part of another answer.</summary>
    public void AddAll(Dictionary<long, PlayerProfile> profiles)
    {
        foreach (var profile in profiles.Values)
        {
            profile.ParseIfNecessary();
            Add(profile);
        }
    }

    private static bool SpeaksMyLanguage(PlayerProfile profile)
    {
        string mine = ServiceLocator.Preferences.Locale;
        return profile.Language.Equals(mine, StringComparison.OrdinalIgnoreCase)
            || (mine.StartsWith("en", StringComparison.Ordinal)
                && (profile.Language.Length == 0 || profile.Language.StartsWith("en", StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>Reads profiles by player id. Invalid ones are skipped.</summary>
    public static Dictionary<long, PlayerProfile> ReadProfiles(Dictionary<string, object?>? json)
    {
        var profiles = new Dictionary<long, PlayerProfile>();
        foreach (var (key, value) in json ?? [])
        {
            if (PlayerProfile.Parse(value as Dictionary<string, object?>) is { IsValid: true } profile)
            {
                profiles[long.Parse(key, CultureInfo.InvariantCulture)] = profile;
            }
        }

        return profiles;
    }
}
