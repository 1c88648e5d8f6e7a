namespace Studio.Game;

/// <summary>Sells the game without adverts.</summary>
public sealed class NoAdsBundlePromptDialog : SellingDialog<NoAdsBundlePromptDialogParams>
{
    private const int TwoProducts = 2;

    public TextLabel IAPPurchaseLabel = null!;

    /// <summary>Ends with true when the player has bought. Some players choose between two products.</summary>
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
