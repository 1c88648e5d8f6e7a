/*
 * Selects the layout for the dialog with two ad-free products.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="NoAdsBundlePromptDialogVariant"/>.</summary>
public sealed class NoAdsBundlePromptDialogVariantParams : BaseDialogParams<bool>
{
    public NoAdsBundlePromptDialogVariantParams()
    {
        AssetName = "UI/Offers/NoAdsDialogVariant";
        IsSystemDialog = true;
    }
}
