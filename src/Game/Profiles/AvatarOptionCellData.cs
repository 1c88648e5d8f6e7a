using Studio.Engine;

namespace Studio.Game;

/// <summary>An avatar that the player can choose.</summary>
/// <param name="option">The picture's name or URL.</param>
/// <param name="type">The source of the picture.</param>
/// <param name="handler">Receives the player's choice.</param>
public sealed class AvatarOptionCellData(string option, AvatarOptionCellData.OptionType type, IAvatarOptionCallback handler) : GridCellData
{
    public string Option => option;

    public OptionType Type => type;

    public IAvatarOptionCallback Handler => handler;

    /// <summary>The avatar as it is stored in profiles.</summary>
    public string AvatarUrl => type == OptionType.Canned ? PlayerProfile.CannedAvatar + option : option;

    /// <summary>Loads the picture. Returns null for the upload option.</summary>
    public Task<SceneObject?> LoadPicture(SceneObject parent) => type switch
    {
        OptionType.Canned => UIUtils.LoadCannedAvatarIcon(option, parent),
        OptionType.Custom => UIUtils.LoadUploadedPicture(ServiceLocator.Social.Profiles.Me!, parent),
        OptionType.CustomSet => Task.FromResult<SceneObject?>(null),
        _ when option.StartsWith("https://", StringComparison.Ordinal) => UIUtils.LoadPicture(ServiceLocator.ImageCache.LoadImage(option), parent),
        _ => UIUtils.LoadPlayerProfileIcon(ServiceLocator.Social.Profiles.Me!, parent),
    };

    /// <summary>The source of a picture.</summary>
    public enum OptionType
    {
        /// <summary>One of the game's own pictures.</summary>
        Canned,

        /// <summary>A picture from a URL.</summary>
        Url,

        /// <summary>The picture that the player has uploaded.</summary>
        Custom,

        /// <summary>Opens the upload of a picture.</summary>
        CustomSet,
    }
}
