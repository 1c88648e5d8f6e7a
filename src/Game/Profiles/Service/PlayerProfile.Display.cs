using SkiaSharp;

namespace Studio.Game;

/// <summary>Texts and properties for displaying a profile.</summary>
public sealed partial class PlayerProfile
{
    /// <summary>The prefix for avatars that are one of the game's own pictures. The name of the picture follows.</summary>
    public const string CannedAvatar = "Avatar:";

    public string ScreenNameWithoutSuffix => ScreenName[..SuffixStart];

    /// <summary>The tag after the name. Empty if there is none.</summary>
    public string ScreenNameSuffix => ScreenName[SuffixStart..];

    /// <summary>When the player was last online, as text. Empty for bots, which are always available, and for the player's own profile.</summary>
    public string LastSeenLocalized => IsMe || IsBot || LastSeenTime <= 0 ? ""
        : IsHere ? Loc.alize("player_profile_here")
        : Loc.alize("player_profile_last_seen", "lastSeenAgo", StringUtils.FormatAgo(LastSeenTime));

    public bool IsMe => GameState.Player?.Id == PlayerId;

    public bool IsUsingUploadedProfilePicture => AvatarUrl == UploadedProfilePictureAvatarUrl;

    /// <summary>True if the player has uploaded a picture that the current player hasn't reported.</summary>
    public bool CanUseUploadedProfilePicture =>
        ProfilePictureTimestamp > 0 && (IsMe || GameState.Player?.ProfilePicturesReported.Contains(PlayerId) != true);

    public bool IsUsingCannedAvatar => AvatarUrl.Contains(CannedAvatar, StringComparison.Ordinal);

    /// <summary>The name of the avatar's picture. Empty if the avatar isn't one of the game's own.</summary>
    public string CannedAvatarIcon => IsUsingCannedAvatar ? AvatarUrl.Split(':')[1].Trim() : "";

    /// <summary>Whether the player is online, as far as the game knows.</summary>
    private bool IsHere => ServiceLocator.Social.Chat.IsPlayerOnline(PlayerId) || ServiceLocator.Chat.TeamChat?.IsPlayerOnline(PlayerId) == true;

    private int SuffixStart => ScreenName.LastIndexOf('#') is var start && start < 0 ? ScreenName.Length : start;

    /// <param name="profile">Null for an unknown player.</param>
    /// <param name="withSuffix">Includes the tag after the name.</param>
    /// <param name="suffixColor">The color of the tag.</param>
    public static string GetDisplayName(PlayerProfile? profile, bool withSuffix = false, SKColor? suffixColor = null) =>
        profile is null ? Loc.alize("unknown_player_name")
        : !withSuffix ? profile.ScreenNameWithoutSuffix
        : suffixColor is not { } color ? profile.ScreenName
        : profile.ScreenNameWithoutSuffix + StringUtils.WrapWithRichTextColorTag(profile.ScreenNameSuffix, $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}");

    /// <summary>Returns the text for a player's level. Players whose level is unknown are shown at level 1.</summary>
    public static string DescribeLevel(long level) => Loc.alize("level_label", "levelNum", StringUtils.FormatNumber(Math.Max(1, level)));
}
