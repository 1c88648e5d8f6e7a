namespace Studio.Game;

/// <summary>Shown before some adverts: the player can watch the advert, or subscribe to remove all adverts.</summary>
public sealed class VipAdInterstitialDialog : BaseDialog<VipAdInterstitialDialogParams>
{
    public TextLabel PriceLabel = null!;

    /// <summary>Returns true if the player has subscribed, and false if the advert must be shown.</summary>
    public static Task<bool> Display() => new VipAdInterstitialDialogParams { IsSystemDialog = true }.Open();

    public override bool CanBeLeft => false;

    /// <summary>The back key starts the advert, so that it can't be used to skip it.</summary>
    public override void OnEscapePressed() => OnWatchClicked();

    protected override void Show()
    {
        var (weekly, monthly, annual, _) = SubscriptionSignupFlow.GetOfferEntityTemplates();
        PriceLabel.Text = string.Join("  ·  ", new[] { weekly, monthly, annual }.Select(plan => SubscriptionDialogUtils.GetPromoText(plan.Components.Iap)));
    }

    private void OnWatchClicked()
    {
        if (!IsClosed)
        {
            Stats.Count(StatsAction.view_vip_popup, (StatsProp.choice, "ad"));
            Close();
        }
    }

    private async Task OnTrySubClicked()
    {
        if (!await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null))
        {
            OnWatchClicked();
            return;
        }

        Stats.Count(StatsAction.view_vip_popup, (StatsProp.choice, "subscribe"));
        Parameters.Result = true;
        Close();
    }
}
