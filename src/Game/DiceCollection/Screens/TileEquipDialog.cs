/*
 * Draws one dice tile with the actions open to the player: get, upgrade, equip or collect parts.
 * Show sets up the fixed widgets once and then calls Render, which reads a new Offer and passes it
 * to RenderTile, RenderCosts and RenderParts. Render runs again after an equip, a purchase or a
 * visit to the ladder or shop, since these can change what the offer says. The _isTapping flag is
 * shared with the purchase flow and changes what the back key does.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a dice tile in detail, and lets the player buy, upgrade or equip it.</summary>
public sealed partial class TileEquipDialog : BaseDialog<TileEquipDialogParameters>
{
    private const int ShownFace = 6;

    public ResourceWidget CollectionLevelResourceWidget = null!;

    /// <summary>The resource that pays for the tile or its next level.</summary>
    public ResourceWidget ResourceWidget01 = null!;
    public ResourceWidget ResourceWidget02 = null!;
    public GameDice Tile = null!;
    public TextLabel TileLevel = null!;
    public SceneObject TileLevelContainer = null!;

    public SceneObject GetContainer = null!;
    public Picture GetCostIcon = null!;
    public TextLabel GetCostLabel = null!;
    public TextLabel GetCollectionLevelAmount = null!;

    public SceneObject BoostContainer = null!;
    public TextLabel BoostCostLabelUpgrade = null!;
    public SceneObject BoostCostSet = null!;
    public Picture BoostCostIconSet = null!;
    public TextLabel BoostCostLabelSet = null!;
    public TextLabel BoostCollectionLevelAmount = null!;

    public SceneObject EquipContainer = null!;
    public SceneObject EquippedContainer = null!;
    public SceneObject PartsContainer = null!;
    public ProgressBar PartsSlider = null!;
    public TextLabel PartsHintText = null!;
    public SceneObject HintTextContainer = null!;
    public TextLabel HintTextLabel = null!;

    /// <summary>
    /// True from an accepted tap on the get button until the purchase, its celebration and the
    /// ladder are over. It blocks a second purchase and equipping.
    /// </summary>
    private bool _isTapping;

    /// <summary>
    /// Creates a new offer at each read, so methods keep it in a local to draw from one and the
    /// same offer.
    /// </summary>
    private TileOffer Offer => new(Parameters.TileEtid, Parameters.TileSetComponent);

    /// <summary>Completes when the dialog closes.</summary>
    public static Task<bool> Display(int tileEtid, TileSetComponent tileSetComponent) =>
        new TileEquipDialogParameters { TileEtid = tileEtid, TileSetComponent = tileSetComponent }.Open();

    /// <summary>The back key is ignored during a purchase, and ends the celebration.</summary>
    public override void OnEscapePressed()
    {
        // Before the celebration this completes a _seen that Celebrate is about to replace, so the
        // press has no effect.
        if (_isTapping)
        {
            OnUpgradedConfirmTapped();
        }
        else
        {
            Close();
        }
    }

    protected override void Show()
    {
        var offer = Offer;
        // An offer without a Style is the default look, which is counted as owned because it needs
        // no purchase.
        Stats.Count(
            StatsAction.tile_dialog_viewed,
            (StatsProp.tile_name, offer.Style?.StatsName ?? "default"),
            (StatsProp.owned, offer.IsOwned || offer.Style is null));
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TileDialogShown = new() });
        CollectionLevelResourceWidget.Init(KnownETs.ResourceCollectionLevel);
        ResourceWidget02.Init(KnownETs.ResourceTileUpgrade);
        Celebration.SetActive(false);
        Render();
    }

    private void Render()
    {
        var offer = Offer;
        RenderTile(offer);
        // The default look has no Style and can be equipped without being bought.
        EquipContainer.SetActive((offer.IsOwned || offer.Style is null) && !offer.IsEquipped);
        EquippedContainer.SetActive(offer.IsEquipped);
        GetContainer.SetActive(offer.CanBuy);
        BoostContainer.SetActive(offer.NextLevel is not null);
        PartsContainer.SetActive(!offer.IsOwned && offer.Style is not null && TileOffer.ComeInParts);
        // Requires both a possible purchase or upgrade and a price in the set's currency. An
        // upgrade with a SetCost of 0 therefore shows only ResourceWidget02.
        bool needsSetCurrency = (offer.CanBuy || offer.NextLevel is not null) && offer.SetCost > 0;
        ResourceWidget01.SafeSetActive(needsSetCurrency);
        ResourceWidget02.SafeSetActive(offer.NextLevel is not null);
        HintTextContainer.SetActive(needsSetCurrency && !Parameters.TileSetComponent.IsPremiumSet);
        if (needsSetCurrency)
        {
            ResourceWidget01.Init(offer.SetCurrency);
            HintTextLabel.Text = Loc.alize("tile_equip_hint", "credits", Loc.GetFriendlyName(ET.Get(offer.SetCurrency)!, 2));
        }

        // RenderParts relies on PartsContainer having been switched above.
        RenderCosts(offer);
        RenderParts(offer);
    }

    private void RenderTile(TileOffer offer)
    {
        // A Level below 1 is drawn as level 1, so the text key is "tile_level_1" and not
        // "tile_level_0".
        int level = Math.Max(offer.Level, 1);
        HeaderText.Text = offer.Style is { } style ? Loc.alize(style.Name) : Loc.alize("tile_default");
        TileLevelContainer.SetActive(offer.Style is { IsDefaultTile: false });
        TileLevel.Text = Loc.alize("tile_level_name", "level", StringUtils.FormatNumber(level), "name", Loc.alize($"tile_level_{level}"));
        Tile.ShowTile(ShownFace, offer.TileEtid, level);
    }

    private void RenderCosts(TileOffer offer)
    {
        // Fills the labels of both containers, whichever of them Render has activated.
        GetCollectionLevelAmount.Text = BoostCollectionLevelAmount.Text = "+" + StringUtils.FormatNumber(offer.Increase);
        GetCostLabel.Text = BoostCostLabelSet.Text = StringUtils.FormatNumber(offer.SetCost);
        BoostCostLabelUpgrade.Text = StringUtils.FormatNumber(offer.UpgradeCost);
        // Without a set cost, the upgrade shows only its price in the upgrade resource, and no
        // icon is loaded.
        BoostCostSet.SetActive(offer.SetCost > 0);
        if (offer.SetCost > 0)
        {
            GetCostIcon.SafeSetIcon(offer.SetCurrency).WrapErrors();
            BoostCostIconSet.SafeSetIcon(offer.SetCurrency).WrapErrors();
        }
    }

    private void RenderParts(TileOffer offer)
    {
        // An active container implies a Style and a tile not yet owned, which is why Style can be
        // used without a null check.
        if (PartsContainer.ActiveSelf)
        {
            // At least 1, since the bar's fill divides by it.
            int needed = Math.Max(offer.Style!.NumTileParts, 1);
            int missing = needed - offer.Parts;
            PartsSlider.Bar.Fill = (float)offer.Parts / needed;
            PartsSlider.Label.SafeSetText(TilesTabSectionTileView.PartsText(offer.Parts, needed));
            // With 7 of 10 parts, 3 are missing and the plural text is used; with 9 of 10, the
            // singular one.
            PartsHintText.Text = Loc.alize(missing > 1 ? "tile_parts_hint" : "tile_parts_hint_singular", "parts", StringUtils.FormatNumber(missing));
        }
    }

    private async Task OnTapCollectionLevel()
    {
        // -1 means no increase to celebrate, so the ladder opens at the current level. Rewards
        // claimed there can change the offer, hence the redraw.
        await WhileOpen(CollectionLevelDialog.Display("tile_dialog", -1));
        Render();
    }

    private async Task OnTapOpenShop()
    {
        // Waits for the shop to close, because a purchase there may make the tile affordable.
        await WhileOpen(ShopDialog.Display(ShoppingContext.Coins, "tile_dialog"));
        Render();
    }
}
