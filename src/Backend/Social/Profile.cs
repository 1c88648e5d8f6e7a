using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>What players see of each other.</summary>
internal sealed record Profile(long PlayerId, string ScreenName, string AvatarUrl, int Level)
{
    public const string BotCountry = "BOT";

    /// <summary>Instead of an avatar's name: the picture that the player has stored.</summary>
    public const string OwnPicture = "profile_picture";

    /// <summary>The highest level that is believed, more than anybody reaches.</summary>
    public const int MaxLevel = 10_000;

    public string Country { get; init; } = "";

    public string Language { get; init; } = "";

    /// <summary>What the player's game tells of their play, as JSON text.</summary>
    public string Meta { get; init; } = "";

    public int ProgressionScore { get; init; }

    public long LastSeen { get; init; }

    public bool HasCustomName { get; init; }

    public bool IsDeleted { get; init; }

    /// <summary>When the player's own picture was stored; 0 without one.</summary>
    public long PictureOn { get; init; }

    public bool IsPictureHidden { get; init; }

    /// <summary>The player's team; 0 for none.</summary>
    public long TeamId { get; init; }

    public string TeamEmblem { get; init; } = "";

    /// <summary>The league that the player is in; empty for none.</summary>
    public string League { get; init; } = "";

    /// <summary>How many seconds the player's clock is ahead of UTC. Nobody else is told; null where the game hasn't.</summary>
    public int? UtcOffset { get; init; }

    /// <summary>Is greater for those who fit a search better.</summary>
    public int Relevancy { get; init; }

    /// <summary>The name without the tag that tells players of one name apart.</summary>
    public string PlainName => ScreenName.LastIndexOf('#') is > 0 and var tag ? ScreenName[..tag] : ScreenName;

    public static string CannedAvatar(string name) => "Avatar:" + name;

    /// <summary>What everybody may see.</summary>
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
