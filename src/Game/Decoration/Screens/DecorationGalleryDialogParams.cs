/*
 * Presets the result to true, since the gallery offers no choice to report.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DecorationGalleryDialog"/>.</summary>
public sealed class DecorationGalleryDialogParams : BaseDialogParams<bool>
{
    public DecorationGalleryDialogParams()
    {
        Result = true;
    }
}
