/*
 * Selects the layout for the dialog with a single ad-free product.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="NoAdsBundlePromptDialog"/>.</summary>
public sealed class NoAdsBundlePromptDialogParams : BaseDialogParams<bool>
{
    public NoAdsBundlePromptDialogParams()
    {
        AssetName = "UI/Offers/NoAdsDialog";
        IsSystemDialog = true;
    }
}
