namespace Studio.Game;

/// <summary>Sells ad-free time.</summary>
public sealed class NoAdsBundlePromptDialog : SellingDialog<NoAdsBundlePromptDialogParams>
{
    private const int TwoProducts = 2;

    public TextLabel IAPPurchaseLabel = null!;

    /// <summary>
    /// Completes when the dialog closes. Returns true if the player bought something. In one experiment variant, there are two products to choose
    /// from.
    /// </summary>
    public static Task<bool> Display() =>
        GameState.Player.GetExperimentVariant(ExperimentNames.RemoveAds, 0) == TwoProducts
            ? NoAdsBundlePromptDialogVariant.Display()
            : new NoAdsBundlePromptDialogParams().Open();

    protected override void Show()
    {
        base.Show();
        ProductPrice.Show(IAPPurchaseLabel, ET.Get(KnownETs.IapRemoveAds)!.Components.Iap);
    }

    private Task OnBuyClicked() => Buy(new(KnownETs.IapRemoveAds, "lto_dialog"));
}
