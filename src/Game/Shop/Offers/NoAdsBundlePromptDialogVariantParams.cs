namespace Studio.Game;

/// <summary>Asks for how long the player wants to be rid of adverts.</summary>
public sealed class NoAdsBundlePromptDialogVariantParams : BaseDialogParams<bool>
{
    public NoAdsBundlePromptDialogVariantParams()
    {
        AssetName = "UI/Offers/NoAdsDialogVariant";
        IsSystemDialog = true;
    }
}
