namespace Studio.Game;

/// <summary>Sells a starter bundle to a new player.</summary>
public sealed class StarterBundlePromptDialog : ProductDialog<StarterBundlePromptDialogParams>
{
    protected override int ProductEtid => Parameters.IapEtid;

    /// <summary>Completes when the dialog closes. Returns true if the player bought the bundle.</summary>
    public static Task<bool> Display(int iapEtid) => new StarterBundlePromptDialogParams(iapEtid).Open();

    protected override void Show()
    {
        base.Show();
        ServiceLocator.Adjust.LogEvent(AdjustManager.see_offer);
        OfferPromptCount.Add();
    }

    private Task OnOkClicked() => Buy(new(ProductEtid, "starter_dialog") { TellsOfCancelling = true });
}
