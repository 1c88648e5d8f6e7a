using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Loads the pictures of players and the emblems of teams.</summary>
public static partial class UIUtils
{
    private const string AnonymousAvatar = "avatars/person";
    private const string BotAvatar = "Avatar_";

    /// <summary>The game's own avatars have a margin inside their frame; uploaded pictures fill it.</summary>
    private static readonly (Vector2 Min, Vector2 Max) _faceInFrame = (new(0.08f, 0.04f), new(0.92f, 0.88f));

    /// <summary>
    /// Shows a player's picture: one of the game's own avatars, or one that the player has uploaded. Pass null for an unknown player.
    /// </summary>
    public static Task<SceneObject?> LoadPlayerProfileIcon(PlayerProfile? profile, SceneObject parent)
    {
        if (profile is null)
        {
            return LoadAnonIcon(parent);
        }

        if (profile.IsUsingCannedAvatar)
        {
            return LoadCannedAvatarIcon(profile.CannedAvatarIcon, parent);
        }

        if (profile is { IsUsingUploadedProfilePicture: true, CanUseUploadedProfilePicture: true })
        {
            return LoadUploadedPicture(profile, parent);
        }

        if (!profile.IsBot && profile.AvatarUrl.StartsWith("https://", StringComparison.Ordinal))
        {
            return LoadPicture(ServiceLocator.ImageCache.LoadImage(profile.AvatarUrl), parent);
        }

        string file = profile.AvatarUrl.Split('/')[^1].Replace(".png", "", StringComparison.Ordinal);
        return profile.IsBot && file.StartsWith(BotAvatar, StringComparison.Ordinal)
            ? LoadCannedAvatarIcon(file.Replace(BotAvatar, "", StringComparison.Ordinal), parent)
            : LoadCannedAvatarIcon(ServiceLocator.Social.Profiles.AvailableProfileImages.FirstOrDefault(), parent);
    }

    public static Task<SceneObject?> LoadUploadedPicture(PlayerProfile profile, SceneObject parent) =>
        LoadPicture(ServiceLocator.Social.Profiles.Images.Load(profile), parent);

    /// <summary>Shows a picture once it is loaded, or one of the game's own avatars if loading fails.</summary>
    public static async Task<SceneObject?> LoadPicture(Task<Sprite?> loading, SceneObject parent)
    {
        if (await loading is not { } sprite)
        {
            return await LoadAnonIcon(parent);
        }

        var picture = new SceneObject("picture");
        picture.AddComponent(new Picture { Sprite = sprite, Covers = true, IsTouchable = false });
        return Place(picture, parent);
    }

    public static Task<SceneObject?> LoadAnonIcon(SceneObject parent) => LoadCannedAvatarIcon(null, parent);

    /// <summary>Shows one of the game's own avatars. Accepts names such as "Cat_Face" and "cat-face".</summary>
    public static async Task<SceneObject?> LoadCannedAvatarIcon(string? icon, SceneObject parent)
    {
        var face = await LoadNamed("avatars/", icon, parent);
        if (face is not null)
        {
            (face.Transform.AnchorMin, face.Transform.AnchorMax) = _faceInFrame;
        }

        return face;
    }

    public static Task<SceneObject?> LoadEmblem(string? emblem, SceneObject parent) => LoadNamed("UI/TeamEmblems/", emblem, parent);

    private static async Task<SceneObject?> LoadNamed(string folder, string? name, SceneObject parent)
    {
        if (!string.IsNullOrEmpty(name) && name != "Anon")
        {
            string path = folder + name;
            string lower = folder + name.ToLowerInvariant().Replace('_', '-');
            if (Place(await CreateIcon(FindPicture(path) is null && FindPicture(lower) is not null ? lower : path), parent) is { } icon)
            {
                return icon;
            }
        }

        return Place(await CreateIcon(AnonymousAvatar), parent);
    }

    private static SceneObject? Place(SceneObject? icon, SceneObject parent)
    {
        if (icon is not null && !parent.Exists())
        {
            icon.Destroy();
            return null;
        }

        if (icon is not null)
        {
            SetParent(icon, parent, setOffsets: true);
        }

        return icon;
    }
}
