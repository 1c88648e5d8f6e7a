namespace Studio.Game;

/// <summary>Shown before some adverts: the player can watch the advert, or subscribe to remove all adverts.</summary>
public sealed class VipAdInterstitialDialog : BaseDialog<VipAdInterstitialDialogParams>
{
    public TextLabel PriceLabel = null!;

    /// <summary>Completes when the player has chosen: the advert then starts, or the player has subscribed.</summary>
    public static Task<bool> Display(InterstitialResult advert) => new VipAdInterstitialDialogParams(advert) { IsSystemDialog = true }.Open();

    public override bool CanBeLeft => false;

    /// <summary>The back key starts the advert, so that it can't be used to skip it.</summary>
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
