using SkiaSharp;

namespace Studio.Game;

/// <summary>How a profile is shown.</summary>
public sealed partial class PlayerProfile
{
    /// <summary>Begins the address of a face that is one of the game's own; the name of its picture follows.</summary>
    public const string CannedAvatar = "Avatar:";

    public string ScreenNameWithoutSuffix => ScreenName[..SuffixStart];

    /// <summary>The tag behind the name, or nothing.</summary>
    public string ScreenNameSuffix => ScreenName[SuffixStart..];

    /// <summary>When the player was here, for others to read: nothing for bots, who always are.</summary>
    public string LastSeenLocalized => IsMe || IsBot || LastSeenTime <= 0 ? ""
        : IsHere ? Loc.alize("player_profile_here")
        : Loc.alize("player_profile_last_seen", "lastSeenAgo", StringUtils.FormatAgo(LastSeenTime));

    public bool IsMe => GameState.Player?.Id == PlayerId;

    public bool IsUsingUploadedProfilePicture => AvatarUrl == UploadedProfilePictureAvatarUrl;

    /// <summary>The player has a picture that this player has not reported.</summary>
    public bool CanUseUploadedProfilePicture =>
        ProfilePictureTimestamp > 0 && (IsMe || GameState.Player?.ProfilePicturesReported.Contains(PlayerId) != true);

    public bool IsUsingCannedAvatar => AvatarUrl.Contains(CannedAvatar, StringComparison.Ordinal);

    /// <summary>The name of the avatar's picture; nothing for an avatar that isn't one of the game's own.</summary>
    public string CannedAvatarIcon => IsUsingCannedAvatar ? AvatarUrl.Split(':')[1].Trim() : "";

    /// <summary>The player is there, as far as this game knows.</summary>
    private bool IsHere => ServiceLocator.Social.Chat.IsPlayerOnline(PlayerId) || ServiceLocator.Chat.TeamChat?.IsPlayerOnline(PlayerId) == true;

    private int SuffixStart => ScreenName.LastIndexOf('#') is var start && start < 0 ? ScreenName.Length : start;

    /// <param name="profile">Null for a player that isn't known.</param>
    /// <param name="withSuffix">Shows the tag behind the name too.</param>
    /// <param name="suffixColor">A colour for the tag alone.</param>
    public static string GetDisplayName(PlayerProfile? profile, bool withSuffix = false, SKColor? suffixColor = null) =>
        profile is null ? Loc.alize("unknown_player_name")
        : !withSuffix ? profile.ScreenNameWithoutSuffix
        : suffixColor is not { } color ? profile.ScreenName
        : profile.ScreenNameWithoutSuffix + StringUtils.WrapWithRichTextColorTag(profile.ScreenNameSuffix, $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}");

    /// <summary>Players who have not told their level yet are at the first one.</summary>
    public static string DescribeLevel(long level) => Loc.alize("level_label", "levelNum", StringUtils.FormatNumber(Math.Max(1, level)));
}
