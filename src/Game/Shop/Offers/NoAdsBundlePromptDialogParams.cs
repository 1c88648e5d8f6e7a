namespace Studio.Game;

/// <summary>Asks whether the player wants to be rid of adverts.</summary>
public sealed class NoAdsBundlePromptDialogParams : BaseDialogParams<bool>
{
    public NoAdsBundlePromptDialogParams()
    {
        AssetName = "UI/Offers/NoAdsDialog";
        IsSystemDialog = true;
    }
}
