namespace Studio.Game;

/// <summary>One of five special offers, drawn anew each time. Before a match it comes now and then.</summary>
public sealed class IapOfferDialog : ProductDialog<IapOfferDialogParams>
{
    private const string CounterName = "iap_offer_matches";
    private const int NonBuyerMatchInterval = 3;

    private static readonly int[] _offerIapEtids =
        [KnownETs.IapSpecialOffer01, KnownETs.IapSpecialOffer02, KnownETs.IapSpecialOffer03, KnownETs.IapSpecialOffer04, KnownETs.IapSpecialOffer05];

    protected override int ProductEtid => _offerIapEtids[Parameters.OfferIndex];

    /// <summary>Shows an offer before a match when one is due, and ends with true when it has closed.</summary>
    public static async Task<bool> TryDisplayAtMatchStart()
    {
        if (!Feature.IsUnlocked(KnownETs.FeatureIapOffers))
        {
            return false;
        }

        int starts = GameState.Player.GetCounterValue(CounterName) + 1;
        bool isDue = starts >= (GameState.Player.GetTotalLifetimeSpendCents() < 1 ? NonBuyerMatchInterval : 1)
            && !InterstitialPlanner.IsCoolingDown && AdTuningComponent.ShouldShow(KnownETs.FeatureIapOffers).ShouldShow;
        await SetCounterCommand.Create(CounterName, isDue ? 0 : starts).Enqueue();
        if (!isDue)
        {
            return false;
        }

        InterstitialPlanner.MarkPrompted();
        RecordForcedInterstitialViewedCommand.Create("", KnownETs.FeatureIapOffers).Enqueue().WrapErrors();
        return await Display("match_start");
    }

    public static Task<bool> Display(string source) => Display(GameApp.Current.Random.Next(_offerIapEtids.Length), source);

    /// <summary>Ends with true when it has closed.</summary>
    public static Task<bool> Display(int offerIndex, string source) => new IapOfferDialogParams(offerIndex, source).Open();

    protected override void Show()
    {
        base.Show();
        Stats.Count(StatsAction.view_iap_offer, (StatsProp.type, Parameters.OfferIndex + 1), (StatsProp.source, Parameters.Source));
    }

    private Task OnPurchaseButtonClicked() => Buy(new(ProductEtid, "shop") { TellsOfCancelling = true });
}
