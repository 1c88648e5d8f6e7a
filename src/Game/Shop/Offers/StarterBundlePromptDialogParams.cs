namespace Studio.Game;

/// <summary>Asks whether a new player wants a bundle to start with.</summary>
public sealed class StarterBundlePromptDialogParams : BaseDialogParams<bool>
{
    public StarterBundlePromptDialogParams(int iapEtid)
    {
        IapEtid = iapEtid;
        AssetName = iapEtid == KnownETs.IapStarterBundle099 ? "UI/Offers/StarterBundle099PromptDialog" : "UI/Offers/StarterBundlePromptDialog";
    }

    public int IapEtid { get; }
}
