using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player upload a picture from a file as their avatar.</summary>
public sealed class ProfilePictureUploadWidget : Component
{
    private static readonly Logger _log = Logger.For<ProfilePictureUploadWidget>();
    private static readonly string[] _pictureFiles = ["png", "jpg", "jpeg", "webp", "gif"];

    private bool _isPicking;

    /// <summary>Raised when the player has uploaded a new picture.</summary>
    public event Action? OnProfilePictureSet;

    public void Begin() => PickAndUploadImage().WrapErrors();

    /// <summary>Returns null if the player has cancelled. The file is untrusted, so decoding it can fail.</summary>
    private async Task<Sprite?> Choose() => await App.Host.PickFile(Loc.alize("profile_picture_pick"), _pictureFiles) is { Length: > 0 } path
        ? await Task.Run(() => Sprite.Decode(path, File.ReadAllBytes(path))) ?? throw new InvalidDataException("The file is not a picture")
        : null;

    /// <summary>Lets the player choose and crop a picture. Returns true if it was uploaded.</summary>
    public async Task<bool> PickAndUploadImage()
    {
        if (_isPicking)
        {
            return false;
        }

        _isPicking = true;
        try
        {
            if (await Choose().UntilRestart() is not { } picture || !await SetCustomProfilePictureDialog.Display(picture))
            {
                return false;
            }

            OnProfilePictureSet?.Invoke();
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            _log.Info($"Can't load the chosen picture: {e.Message}");
            await AlertDialog.Display(Loc.alize("alert_generic_error_header"), Loc.alize("alert_profile_picture_failed"));
            return false;
        }
        finally
        {
            _isPicking = false;
        }
    }
}
