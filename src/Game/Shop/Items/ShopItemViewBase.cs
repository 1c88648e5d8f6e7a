using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a shop item that is sold for gems or money. Special items have derived views.</summary>
public partial class ShopItemViewBase : Component
{
    private static readonly Logger _log = Logger.For<ShopItemViewBase>();

    /// <summary>The maximum number of items of this type in one line of the shop.</summary>
    public int MostInLine = 1;

    /// <summary>True if the item can only be paid for with adverts.</summary>
    public bool IsForVideos;

    public TextLabel? ItemName;
    public TextLabel? ItemDesc;
    public SceneObject? IAPPurchaseButton;
    public TextLabel? IAPPurchaseLabel;
    public CurrencyButton? NormalPurchaseButton;

    /// <summary>Shown in place of the price button if the player can't afford the item.</summary>
    public CurrencyButton? NormalPurchaseButtonGray;
    public Picture? ShopItemIcon;
    public SceneObject? IAPBundleAmount;
    public TextLabel? IAPBundleLabel;
    public TextLabel? AdFreeTimeLabel;
    public SceneObject? MostPopularBadge;
    public List<SceneObject>? BestValueBadge;
    public SceneObject? BonusPercentageBadge;
    public TextLabel? BonusPercentageLabel;
    public SceneObject? BonusValueBadge;
    public TextLabel? BonusValueLabel;
    public SceneObject? PercentOffBadge;
    public TextLabel? PercentOffLabel;

    /// <summary>The dialog that sells the item if it isn't shown in the shop.</summary>
    public TicketPurchaseDialog? TicketPurchaseDialog;

    private Player? _player;

    public ShopViewItem ViewItem
    {
        get;
        protected set
        {
            field = value;
            FollowPurse();
        }
    } = null!;

    public ShopItem Item => ViewItem.ShopItem;

    /// <summary>The store product, if the item is sold for money.</summary>
    public EntityTemplate? IAPEntityTemplate { get; private set; }

    /// <summary>Shows an item in its current state for the player.</summary>
    public virtual void Render(ShopViewItem item)
    {
        ViewItem = item;
        IAPEntityTemplate = Item.IapEntityTemplateId > 0 ? GameState.Player.GetEntityTemplateById(Item.IapEntityTemplateId) : null;
        ShowTexts();
        ShowBadges();
        ShowPrice();
        if (ShopItemIcon is not null)
        {
            ShowIcon(ShopItemIcon);
        }
    }

    /// <summary>Updates the displayed item.</summary>
    public virtual void Refresh() => Render(ViewItem);

    public virtual Task OnPurchaseClicked() => ViewItem.ContainingDialog?.BeginPurchase(ViewItem) ?? Task.CompletedTask;

    public virtual Task OnPremiumPurchased() => ViewItem.ContainingDialog?.BeginIAPPurchase(ViewItem) ?? Task.CompletedTask;

    public Task OnTicketDialogPurchaseClicked() => TicketPurchaseDialog?.BeginPurchase(ViewItem) ?? Task.CompletedTask;

    public Task OnTicketDialogCantAfford() => TicketPurchaseDialog?.OnTicketDialogCantAfford() ?? Task.CompletedTask;

    public virtual void CleanUp() => SceneObject.Destroy();

    /// <summary>Called when the player's resources have changed, which affects whether the item is affordable.</summary>
    protected virtual void OnPurseChanged()
    {
        if (NormalPurchaseButton?.SceneObject.ActiveSelf == true || NormalPurchaseButtonGray?.SceneObject.ActiveSelf == true)
        {
            ShowPrice();
        }
    }

    protected override void OnEnable()
    {
        if (ViewItem is not null)
        {
            FollowPurse();
            OnPurseChanged();
        }
    }

    protected override void OnDisable()
    {
        _player?.Unsubscribe(ResourceChangedModelEvent.Case, OnResourceChanged);
        _player = null;
    }

    private void FollowPurse()
    {
        if (_player is null && SceneObject.ActiveInHierarchy)
        {
            _player = GameState.Player;
            _player.Subscribe(ResourceChangedModelEvent.Case, OnResourceChanged);
        }
    }

    private void OnResourceChanged(ModelEvent evt) => OnPurseChanged();

    private void ShowPrice()
    {
        IAPPurchaseButton.SafeSetActive(IAPEntityTemplate is not null);
        NormalPurchaseButton.SafeSetActive(false);
        NormalPurchaseButtonGray.SafeSetActive(false);
        if (Item.IapEntityTemplateId > 0)
        {
            // Until the store has responded, use the template, because the list of available products is still unknown.
            var store = ServiceLocator.IapManager;
            var sold = store.HasCompletedLoading ? store.GetPurchaseableItem(Item.IapEntityTemplateId) : IAPEntityTemplate;
            if (sold?.Components?.Iap is { } product)
            {
                ProductPrice.Show(IAPPurchaseLabel, product);
            }
            else
            {
                _log.Error($"Failed to find an appropriate IAP sku {Item.IapEntityTemplateId}");
                IAPPurchaseButton.SafeSetActive(false);
            }
        }
        else if (Item.GetCost(GameState.Player) is [var price, ..] cost)
        {
            bool isAffordable = NormalPurchaseButtonGray is null || ServiceLocator.Requirements.CheckRequirements(cost, GameState.Player, GameTime.Now);
            var button = isAffordable ? NormalPurchaseButton : NormalPurchaseButtonGray;
            button?.SetCurrency(price);
            button.SafeSetActive(true);
        }
        else
        {
            _log.Error($"Failed to find price for item {Item.ItemId}");
        }
    }
}
