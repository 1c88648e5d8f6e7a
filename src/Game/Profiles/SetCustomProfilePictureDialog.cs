using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player crop a picture and upload it as their avatar.</summary>
public sealed class SetCustomProfilePictureDialog : BaseDialog<SetCustomProfilePictureDialogParams>
{
    /// <summary>The width and height of an uploaded picture, in pixels.</summary>
    private const int PictureSize = 256;

    public PictureCropper Cropper = null!;
    public Slider ZoomSlider = null!;

    /// <summary>Completes when the dialog is closed. Returns true if the picture was uploaded.</summary>
    public static Task<bool> Display(Sprite picture) => new SetCustomProfilePictureDialogParams { Picture = picture }.Open();

    protected override void Show()
    {
        Cropper.Show(Parameters.Picture);
        Cropper.Zoomed += zoom => ZoomSlider.Value = zoom;
    }

    /// <summary>Uploads a picture. If that fails, the player can try again.</summary>
    public async Task SaveProfilePicture(Sprite picture)
    {
        if (await LoadingScreen.During(Loc.alize("profile_picture_loading_title"), () => ServiceLocator.Social.UploadCustomProfilePicture(picture)))
        {
            Parameters.Result = true;
            Close();
        }
        else
        {
            await AlertDialog.Display(Loc.alize("alert_generic_error_header"), Loc.alize("alert_profile_picture_failed"), systemLayer: true);
        }
    }

    private Task OnSaveClicked() => SaveProfilePicture(Cropper.Cut(PictureSize));

    private void OnZoomChanged(float zoom) => Cropper.Zoom = zoom;
}
