namespace Studio.Game;

/// <summary>Comes in place of an advert now and then: the player watches it, or does without adverts from now on.</summary>
public sealed class VipAdInterstitialDialog : BaseDialog<VipAdInterstitialDialogParams>
{
    public TextLabel PriceLabel = null!;

    /// <summary>Ends when the advert is over, or the player has subscribed.</summary>
    public static Task<bool> Display(InterstitialResult advert) => new VipAdInterstitialDialogParams(advert) { IsSystemDialog = true }.Open();

    public override bool CanBeLeft => false;

    /// <summary>The back key is no way around the advert.</summary>
    public override void OnEscapePressed() => OnWatchClicked().WrapErrors();

    protected override void Show()
    {
        var (weekly, monthly, annual, _) = SubscriptionSignupFlow.GetOfferEntityTemplates();
        PriceLabel.Text = string.Join("  ·  ", new[] { weekly, monthly, annual }.Select(plan => SubscriptionDialogUtils.GetPromoText(plan.Components.Iap)));
    }

    private async Task OnWatchClicked()
    {
        if (IsClosed)
        {
            return;
        }

        Stats.Count(StatsAction.view_vip_popup, (StatsProp.choice, "ad"));
        Close();
        await InterstitialPlanner.ShowAdvert(Parameters.Advert);
    }

    private async Task OnTrySubClicked()
    {
        if (!await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null))
        {
            await OnWatchClicked();
            return;
        }

        Stats.Count(StatsAction.view_vip_popup, (StatsProp.choice, "subscribe"));
        Parameters.Result = true;
        Close();
    }
}
