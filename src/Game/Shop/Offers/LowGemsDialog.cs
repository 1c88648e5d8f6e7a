namespace Studio.Game;

/// <summary>An offer for a player who has few gems left.</summary>
public sealed class LowGemsDialog : ProductDialog<LowGemsDialogParams>
{
    protected override int ProductEtid => Parameters.IapEtid;

    /// <summary>Ends with true when the player has bought.</summary>
    public static Task<bool> Display(int iapEtid) => new LowGemsDialogParams { IapEtid = iapEtid }.Open();

    protected override void Show()
    {
        base.Show();
        OfferPromptCount.Add();
    }

    private Task OnBuyClicked() => Buy(new(ProductEtid, "low_gems_prompt"));
}
