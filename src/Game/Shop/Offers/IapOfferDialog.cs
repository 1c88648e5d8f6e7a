namespace Studio.Game;

/// <summary>One of five special offers, selected at random. It is shown on the home screen after a few matches.</summary>
public sealed class IapOfferDialog : ProductDialog<IapOfferDialogParams>
{
    private const string CounterName = "iap_offer_matches";
    private const int NonBuyerMatchInterval = 3;

    private static readonly int[] _offerIapEtids =
        [KnownETs.IapSpecialOffer01, KnownETs.IapSpecialOffer02, KnownETs.IapSpecialOffer03, KnownETs.IapSpecialOffer04, KnownETs.IapSpecialOffer05];

    protected override int ProductEtid => _offerIapEtids[Parameters.OfferIndex];

    /// <summary>True if the player has started enough matches since the last offer.</summary>
    public static bool IsDue =>
        GameState.Player.GetCounterValue(CounterName) >= (GameState.Player.GetTotalLifetimeSpendCents() < 1 ? NonBuyerMatchInterval : 1);

    /// <summary>Counts a started match.</summary>
    public static Task CountMatchStart() =>
        Feature.IsUnlocked(KnownETs.FeatureIapOffers) ? SetCounterCommand.IncrementCounter(CounterName).Enqueue() : Task.CompletedTask;

    /// <summary>Shows a random offer automatically, and restarts the match count.</summary>
    public static Task<bool> DisplayAtHome(string source)
    {
        SetCounterCommand.Create(CounterName, 0).Enqueue().WrapErrors();
        return Display(GameApp.Current.Random.Next(_offerIapEtids.Length), source);
    }

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(int offerIndex, string source) => new IapOfferDialogParams(offerIndex, source).Open();

    protected override void Show()
    {
        base.Show();
        Stats.Count(StatsAction.view_iap_offer, (StatsProp.type, Parameters.OfferIndex + 1), (StatsProp.source, Parameters.Source));
    }

    private Task OnPurchaseButtonClicked() => Buy(new(ProductEtid, "shop") { TellsOfCancelling = true });
}
