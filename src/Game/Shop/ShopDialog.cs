namespace Studio.Game;

/// <summary>
/// The shop: one list of all that the player can buy now. It opens as a dialog from many places, and stands in the lobby's shop tab,
/// where it never closes.
/// </summary>
public sealed partial class ShopDialog : BaseDialog
{
    public ResourceWidget CoinWidget = null!;
    public ScrollingListView List = null!;

    private ShopPurchaseResult _result = new();
    private Player? _player;

    /// <summary>Null in the lobby's tab.</summary>
    public ShopDialogParameters? Parameters => BaseParameters as ShopDialogParameters;

    /// <summary>Ends when the dialog closes.</summary>
    public static Task<ShopPurchaseResult> Display(ShoppingContext context, string source) =>
        new ShopDialogParameters { Context = context, StatsSource = source }.Open();

    /// <summary>True when the player has so many gems. Else the shop opens, and it is false when the shop closes, whatever was bought there.</summary>
    public static async Task<bool> RequireGems(int cost, string source)
    {
        if (GameState.Player.GetGems(GameTime.Now) >= cost)
        {
            return true;
        }

        await Display(ShoppingContext.Coins, source);
        return false;
    }

    /// <summary>Shows the shop where it stands in a tab.</summary>
    public void ShowFromTab(string statsSource)
    {
        Stats.Count(StatsAction.view_shop, (StatsProp.trigger, statsSource));
        Show();
    }

    /// <summary>The player has used an offer of videos.</summary>
    public void OnAdLadderInteract() => _result.DidInteractAdLadder = true;

    protected override void Show()
    {
        Trace.Log("Shop Shown", dedupe: true);
        ServiceLocator.Adjust.LogEvent(AdjustManager.enter_shop);
        ServiceLocator.Ads.TrackGameShopEnter();
        _result = Parameters?.Result ?? new ShopPurchaseResult();
        if (Parameters is { } parameters)
        {
            Stats.Count(StatsAction.view_shop, (StatsProp.trigger, parameters.StatsSource));
        }

        CoinWidget.Init(KnownETs.Gems);
        List.Init();
        List.CellHeightCallback = GetShopItemSize;
        List.CellsInLineCallback = cell => _inLine.GetValueOrDefault(cell, 1);
        Fill(staysInPlace: false);
        if (Parameters?.Context is ShoppingContext.PremiumCurrency or ShoppingContext.Coins)
        {
            ScrollTo(ShopManager.ShopTabIap, seconds: 0);
        }

        Subscribe();
    }

    protected override void BeforeClose() => Unsubscribe();

    protected override void OnDestroy()
    {
        Unsubscribe();
        base.OnDestroy();
    }

    private void Subscribe()
    {
        Unsubscribe();
        _player = GameState.Player;
        StartLTOModelEvent.Subscribe(_player, OnOffersChanged);
        MarkLTOCompleteModelEvent.Subscribe(_player, OnOffersChanged);
        ServiceLocator.ViewEvents.Subscribe(ViewEvent.ViewEventTypeOneofCase.SubscriptionActivated, OnSubscribed);
    }

    private void Unsubscribe()
    {
        if (_player is not null)
        {
            StartLTOModelEvent.Unsubscribe(_player, OnOffersChanged);
            MarkLTOCompleteModelEvent.Unsubscribe(_player, OnOffersChanged);
            ServiceLocator.ViewEvents.Unsubscribe(ViewEvent.ViewEventTypeOneofCase.SubscriptionActivated, OnSubscribed);
            _player = null;
        }
    }

    /// <summary>The dialog for codes gives and shows what is in them.</summary>
    public async Task OnPromoCodeTapped()
    {
        Trace.Log("Promo Code Tapped", dedupe: true);
        if (await PromotionCodeEntryDialog.Display() is { } offer)
        {
            Trace.Log("Promo Code Success " + offer.PromoCode);
        }
    }

    private void OnOffersChanged(ModelEvent evt) => RebuildLayout();

    private void OnSubscribed(ViewEvent evt) => RebuildLayout();
}
