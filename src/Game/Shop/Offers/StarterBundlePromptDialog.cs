namespace Studio.Game;

/// <summary>Offers a new player a bundle to start with.</summary>
public sealed class StarterBundlePromptDialog : ProductDialog<StarterBundlePromptDialogParams>
{
    protected override int ProductEtid => Parameters.IapEtid;

    /// <summary>Ends with true when the player has bought.</summary>
    public static Task<bool> Display(int iapEtid) => new StarterBundlePromptDialogParams(iapEtid).Open();

    protected override void Show()
    {
        base.Show();
        ServiceLocator.Adjust.LogEvent(AdjustManager.see_offer);
        OfferPromptCount.Add();
    }

    private Task OnOkClicked() => Buy(new(ProductEtid, "starter_dialog") { TellsOfCancelling = true });
}
