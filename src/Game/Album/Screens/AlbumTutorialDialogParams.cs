/*
 * Presets the dialog's result to true when the parameters are constructed.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="AlbumTutorialDialog"/>.</summary>
public sealed class AlbumTutorialDialogParams : BaseDialogParams<bool>
{
    public AlbumTutorialDialogParams()
    {
        Result = true;
    }
}
