/*
 * Carries the product to sell and picks the dialog's asset by its id: IapStarterBundle099 has its
 * own, other ids share one.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="StarterBundlePromptDialog"/>.</summary>
public sealed class StarterBundlePromptDialogParams : BaseDialogParams<bool>
{
    public StarterBundlePromptDialogParams(int iapEtid)
    {
        IapEtid = iapEtid;
        AssetName = iapEtid == KnownETs.IapStarterBundle099 ? "UI/Offers/StarterBundle099PromptDialog" : "UI/Offers/StarterBundlePromptDialog";
    }

    public int IapEtid { get; }
}
