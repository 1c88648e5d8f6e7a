namespace Studio.Game;

/// <summary>Sells gems to a player who has few left.</summary>
public sealed class LowGemsDialog : ProductDialog<LowGemsDialogParams>
{
    protected override int ProductEtid => Parameters.IapEtid;

    /// <summary>Completes when the dialog closes. Returns true if the player bought the offer.</summary>
    public static Task<bool> Display(int iapEtid) => new LowGemsDialogParams { IapEtid = iapEtid }.Open();

    protected override void Show()
    {
        base.Show();
        OfferPromptCount.Add();
    }

    private Task OnBuyClicked() => Buy(new(ProductEtid, "low_gems_prompt"));
}
