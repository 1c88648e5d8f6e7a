using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>The profile that other players can see.</summary>
internal sealed record Profile(long PlayerId, string ScreenName, string AvatarUrl, int Level)
{
    public const string BotCountry = "BOT";

    /// <summary>Used as the avatar's name if the player has stored a picture.</summary>
    public const string OwnPicture = "profile_picture";

    /// <summary>The highest level that is accepted, which nobody reaches.</summary>
    public const int MaxLevel = 10_000;

    public string Country { get; init; } = "";

    public string Language { get; init; } = "";

    /// <summary>Statistics from the player's game, as JSON text.</summary>
    public string Meta { get; init; } = "";

    public int ProgressionScore { get; init; }

    public long LastSeen { get; init; }

    public bool HasCustomName { get; init; }

    public bool IsDeleted { get; init; }

    /// <summary>When the player's own picture was stored, or 0 if there is none.</summary>
    public long PictureOn { get; init; }

    public bool IsPictureHidden { get; init; }

    /// <summary>The player's team, or 0 if there is none.</summary>
    public long TeamId { get; init; }

    public string TeamEmblem { get; init; } = "";

    /// <summary>The player's league, or an empty text if there is none.</summary>
    public string League { get; init; } = "";

    /// <summary>
    /// The difference between the player's local time and UTC, in seconds; null if the game hasn't sent it. Other players can't see it.
    /// </summary>
    public int? UtcOffset { get; init; }

    /// <summary>How well the profile matches a search; higher is better.</summary>
    public int Relevancy { get; init; }

    /// <summary>The name without the tag that distinguishes players with the same name.</summary>
    public string PlainName => ScreenName.LastIndexOf('#') is > 0 and var tag ? ScreenName[..tag] : ScreenName;

    public static string CannedAvatar(string name) => "Avatar:" + name;

    /// <summary>Returns the data that everyone may see.</summary>
    public JsonObject ToJson(long appId) => new()
    {
        ["PlayerId"] = PlayerId,
        ["AppId"] = appId,
        ["ScreenName"] = ScreenName,
        ["AvatarUrl"] = AvatarUrl,
        ["ClientTrustedMeta"] = Meta,
        ["Level"] = Level,
        ["Country"] = Country,
        ["Language"] = Language,
        ["HasCustomScreenName"] = HasCustomName,
        ["LastSeenTimestamp"] = LastSeen,
        ["ProgressionScore"] = ProgressionScore,
        ["IsDeleted"] = IsDeleted,
        ["Relevancy"] = Relevancy,
        ["GuildId"] = TeamId,
        ["GuildEmblem"] = TeamEmblem,
        ["CurrentLeague"] = League,
        ["ProfilePictureTimestamp"] = IsPictureHidden ? 0 : PictureOn,
    };
}
