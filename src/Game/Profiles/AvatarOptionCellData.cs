using Studio.Engine;

namespace Studio.Game;

/// <summary>A face to choose.</summary>
/// <param name="option">The picture's name or address.</param>
/// <param name="type">Where the picture comes from.</param>
/// <param name="handler">The screen that the choice belongs to.</param>
public sealed class AvatarOptionCellData(string option, AvatarOptionCellData.OptionType type, IAvatarOptionCallback handler) : GridCellData
{
    public string Option => option;

    public OptionType Type => type;

    public IAvatarOptionCallback Handler => handler;

    /// <summary>The face as profiles name it.</summary>
    public string AvatarUrl => type == OptionType.Canned ? PlayerProfile.CannedAvatar + option : option;

    /// <summary>Shows the face, unless it has yet to be uploaded.</summary>
    public Task<SceneObject?> LoadPicture(SceneObject parent) => type switch
    {
        OptionType.Canned => UIUtils.LoadCannedAvatarIcon(option, parent),
        OptionType.Custom => UIUtils.LoadUploadedPicture(ServiceLocator.Social.Profiles.Me!, parent),
        OptionType.CustomSet => Task.FromResult<SceneObject?>(null),
        _ when option.StartsWith("https://", StringComparison.Ordinal) => UIUtils.LoadPicture(ServiceLocator.ImageCache.LoadImage(option), parent),
        _ => UIUtils.LoadPlayerProfileIcon(ServiceLocator.Social.Profiles.Me!, parent),
    };

    /// <summary>Where a picture comes from.</summary>
    public enum OptionType
    {
        /// <summary>One of the game's own faces.</summary>
        Canned,

        /// <summary>An address.</summary>
        Url,

        /// <summary>The picture that the player has uploaded.</summary>
        Custom,

        /// <summary>No picture yet: the player can upload one.</summary>
        CustomSet,
    }
}
