namespace Studio.Game;

/// <summary>
/// The shop: a list of everything that the player can currently buy. Can be opened as a dialog from many places. It is also embedded in the shop tab
/// of the home screen, where it never closes.
/// </summary>
public sealed partial class ShopDialog : BaseDialog
{
    public ResourceWidget CoinWidget = null!;
    public ScrollingListView List = null!;

    private ShopPurchaseResult _result = new();
    private Player? _player;

    /// <summary>Null if the shop is embedded in the tab.</summary>
    public ShopDialogParameters? Parameters => BaseParameters as ShopDialogParameters;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<ShopPurchaseResult> Display(ShoppingContext context, string source) =>
        new ShopDialogParameters { Context = context, StatsSource = source }.Open();

    /// <summary>
    /// Returns true if the player has enough gems. Otherwise opens the shop, and returns false when it closes, even if the player has bought gems.
    /// </summary>
    public static async Task<bool> RequireGems(int cost, string source)
    {
        if (GameState.Player.GetGems(GameTime.Now) >= cost)
        {
            return true;
        }

        await Display(ShoppingContext.Coins, source);
        return false;
    }

    /// <summary>Shows the shop in the tab of the home screen.</summary>
    public void ShowFromTab(string statsSource)
    {
        Stats.Count(StatsAction.view_shop, (StatsProp.trigger, statsSource));
        Show();
    }

    /// <summary>Called when the player has used an offer that costs a video.</summary>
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

    /// <summary>Opens the dialog for promotion codes, which also grants and shows their contents.</summary>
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
