using Studio.Engine;

namespace Studio.Game;

/// <summary>Gives the player a picture of their own, from a file.</summary>
public sealed class ProfilePictureUploadWidget : Component
{
    private static readonly Logger _log = Logger.For<ProfilePictureUploadWidget>();
    private static readonly string[] _pictureFiles = ["png", "jpg", "jpeg", "webp", "gif"];

    /// <summary>The player has another picture.</summary>
    public event Action? OnProfilePictureSet;

    public void Begin() => PickAndUploadImage().WrapErrors();

    /// <summary>Lets the player pick a picture and cut the face out. True when all can see it.</summary>
    public async Task<bool> PickAndUploadImage()
    {
        if (await App.Host.PickFile(Loc.alize("profile_picture_pick"), _pictureFiles) is not { Length: > 0 } path)
        {
            return false;
        }

        if (await Read(path) is not { } picture)
        {
            await AlertDialog.Display(Loc.alize("alert_generic_error_header"), Loc.alize("alert_profile_picture_failed"));
            return false;
        }

        bool isSet = await SetCustomProfilePictureDialog.Display(picture);
        if (isSet)
        {
            OnProfilePictureSet?.Invoke();
        }

        return isSet;
    }

    private static async Task<Sprite?> Read(string path)
    {
        try
        {
            byte[] file = await File.ReadAllBytesAsync(path);
            return await Task.Run(() => Sprite.Decode(path, file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Info($"The picture can't be read: {e.Message}");
            return null;
        }
    }
}
