namespace Studio.Game;

/// <summary>The public profile of a player.</summary>
public sealed partial class PlayerProfile
{
    /// <summary>The avatar url of players who use an uploaded picture.</summary>
    public const string UploadedProfilePictureAvatarUrl = "profile_picture";

    private const string BotCountry = "BOT";
    private const int HighestFigure = 99_999_999;
    private Dictionary<string, object?>? _meta;

    public long PlayerId { get; init; }

    public long AppId { get; init; }

    /// <summary>Can end in a tag that begins with "#" and distinguishes players of the same name.</summary>
    public string ScreenName { get; init; } = "";

    public string PrivateName { get; init; } = "";

    public bool HasCustomScreenName { get; init; }

    public string AvatarUrl { get; init; } = "";

    public string CustomAvatarUrl { get; init; } = "";

    /// <summary>When the player last uploaded a picture, in Unix seconds. 0 if never.</summary>
    public long ProfilePictureTimestamp { get; init; }

    public int Level { get; init; }

    public int ProgressionScore { get; init; }

    public string Country { get; init; } = "";

    public string Language { get; init; } = "";

    /// <summary>When the player was last online, in Unix seconds.</summary>
    public long LastSeenTime { get; init; }

    public bool IsDeleted { get; init; }

    /// <summary>How well the player matches a search. Higher is better.</summary>
    public float Relevancy { get; init; }

    /// <summary>Level and statistics as JSON, as sent by the player's game.</summary>
    public string ClientTrustedRawMeta { get; init; } = "";

    public bool IsBot => Country == BotCountry;

    /// <summary>0 until <see cref="ParseIfNecessary"/> is called.</summary>
    public int XpLevel { get; private set; }

    public PlayerStatistics? PlayerStatistics { get; private set; }

    public bool IsValid => PlayerId >= 0 && AppId >= 0 && ScreenName.Length > 0 && AvatarUrl.Length > 0;

    /// <summary>Returns null for null. Missing values get their defaults.</summary>
    public static PlayerProfile? Parse(Dictionary<string, object?>? json)
    {
        if (json is null)
        {
            return null;
        }

        bool isDeleted = json.SafeGetBool("IsDeleted");
        long playerId = json.SafeGetLong("PlayerId", -1);
        return new()
        {
            PlayerId = playerId,
            AppId = json.SafeGetLong("AppId", -1),
            ScreenName = isDeleted ? Loc.alize(LocalizationSheet.System, "deleted_user") : ReadName(json.SafeGetString("ScreenName")),
            PrivateName = isDeleted ? Loc.alize(LocalizationSheet.System, "deleted_user") : json.SafeGetString("PrivateName"),
            HasCustomScreenName = json.SafeGetBool("HasCustomScreenName"),
            AvatarUrl = json.SafeGetString("AvatarUrl"),
            CustomAvatarUrl = json.SafeGetString("CustomAvatarUrl"),
            ProfilePictureTimestamp = json.SafeGetLong("ProfilePictureTimestamp"),
            Level = ReadFigure(json, "Level", -1),
            ProgressionScore = json.SafeGetInt("ProgressionScore"),
            Country = json.SafeGetString("Country"),
            Language = json.SafeGetString("Language"),
            LastSeenTime = json.SafeGetLong("LastSeenTimestamp", -1),
            IsDeleted = isDeleted,
            Relevancy = json.SafeGetFloat("Relevancy"),
            ClientTrustedRawMeta = json.SafeGetString("ClientTrustedMeta"),
            GuildId = json.SafeGetLong("GuildId"),
            GuildEmblem = json.SafeGetString("GuildEmblem"),
            CurrentLeague = json.SafeGetString("CurrentLeague"),
            LeagueSeason = json.SafeGetInt("LeagueSeason"),
            LeaguePoints = json.SafeGetInt("LeaguePoints"),
            LeagueRewards = MatchParticipant.ReadAll(json, "LeagueRewards", reward => LeagueReward.Parse(playerId, reward)),
            PushNotificationTokens = MatchParticipant.ReadAll(json, "DeviceTokens", PushNotificationToken.Parse),
            HasAttributedInstall = json.SafeGetBool("HasAttributedInstall"),
            ClaimableInstallAttributions = ReadPlayers("InstallAttributions"),
            FollowerCount = json.SafeGetInt("FollowerCount"),
            FollowerPlayerIds = ReadPlayers("FollowerPlayerIds"),
            FollowingPlayerIds = ReadPlayers("FollowingPlayerIds"),
            SNSettings = json.SafeGetDict("SocialNetworkSettings") is { } settings ? SocialNetworkSettings.Parse(settings) : null,
            TeamState = json.SafeGetDict("TeamMemberState") is { } state ? TeamMemberState.Parse(state) : null,
        };

        List<long> ReadPlayers(string key) => [.. (json.SafeGetPidList(key) ?? []).Distinct()];
    }

    /// <summary>Replaces a name without readable characters by a default name, but keeps its tag.</summary>
    private static string ReadName(string name)
    {
        string clean = ReadableNames.Clean(name);
        return name.Length == 0 || clean.Length > 0 && clean[0] != '#' ? clean : Loc.alize("unknown_player_name") + clean;
    }

    /// <summary>Limits a number sent by another player's game, since it could be anything.</summary>
    private static int ReadFigure(Dictionary<string, object?> json, string key, int fallback = 0) =>
        (int)Math.Clamp(json.SafeGetLong(key, fallback), fallback, HighestFigure);

    /// <summary>Creates the profile for playing without the services.</summary>
    public static PlayerProfile CreateOfflinePlayer() => new() { ScreenName = "Offline Player", AvatarUrl = "Avatar:Anon" };

    /// <summary>Parses level and statistics from the metadata sent by the player's game, or from the given metadata.</summary>
    public void ParseIfNecessary(string? forceMeta = null)
    {
        if (forceMeta is null && (_meta is not null || ClientTrustedRawMeta.Length == 0))
        {
            return;
        }

        _meta = Json.ReadObject(forceMeta ?? ClientTrustedRawMeta) ?? [];
        if (IsBot)
        {
            return;
        }

        XpLevel = ReadFigure(_meta, "XpLevel", 1);
        if (Json.ReadObject(_meta.SafeGetString("MatchStats")) is { } stats)
        {
            PlayerStatistics = new()
            {
                GamesPlayed = ReadFigure(stats, "gamesPlayed"),
                GamesWon = ReadFigure(stats, "gamesWon"),
                GamesLost = ReadFigure(stats, "gamesLost"),
                HighestScore = ReadFigure(stats, "highestScore"),
                AverageScore = ReadFigure(stats, "averageScore"),
                CurrentWinStreak = ReadFigure(stats, "currentWinStreak"),
                HighestWinStreak = ReadFigure(stats, "highestWinStreak"),
                EquippedTileEtid = stats.SafeGetInt("equippedTileEtid", -1),
                EquippedTileLevel = stats.SafeGetInt("equippedTileLevel", 1),
                IsVip = stats.SafeGetBool("isVip"),
            };
        }
    }
}
