/*
 * Draws one dice tile and chooses between its price, part progress, equip button, current mark and
 * lock. Setup stores the tile and its set, subscribes to TileEquipped and calls Refresh, which
 * shows the dice and leaves the rest to RenderTileState. Each render reads a new TileOffer from
 * the player's state, so no price or level is cached here. To animate gained parts,
 * SetupForTilePartAnim must run before AnimateTilePartsIncrease; they share _numTilePartsIncrease.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A dice tile in its set: its look, and what is needed to buy, upgrade or equip it.</summary>
public sealed class TilesTabSectionTileView : Component
{
    /// <summary>"current", "default" or "disabled".</summary>
    public StateSwitch BackgroundSwitch = null!;
    public GameDice Tile = null!;
    public CanvasGroup TileCanvasGroup = null!;

    /// <summary>The price, on a green background if the player can pay it.</summary>
    public SceneObject CostContainer = null!;
    public SceneObject BuyButton = null!;
    public Picture CostIcon = null!;
    public TextLabel CostLabel = null!;

    /// <summary>Shown if the tile can be upgraded now.</summary>
    public SceneObject UpgradeContainer = null!;
    public SceneObject PartsContainer = null!;
    public ProgressBar PartsSlider = null!;
    public SceneObject EquipButtonContainer = null!;
    public SceneObject CurrentContainer = null!;
    public SceneObject LockIconContainer = null!;

    private int _tileEtid;
    private EntityTemplate _tileSetEt = null!;
    private bool _isSetLocked;
    /// <summary>
    /// Gained parts that are still held back from the display. While this isn't 0, the tile is
    /// drawn as missing, even if the player owns it by now.
    /// </summary>
    private int _numTilePartsIncrease;
    private Action<int, EntityTemplate>? _onTapped;
    private CollectionLevelManager? _manager;

    /// <summary>
    /// Builds a new offer on each read, so methods that need several values keep it in a local.
    /// </summary>
    private TileOffer Offer => new(_tileEtid, _tileSetEt.Components.TileSet);

    public void Setup(int tileEtid, EntityTemplate tileSet, bool isUnlocked, Action<int, EntityTemplate>? onTapped)
    {
        _tileEtid = tileEtid;
        _tileSetEt = tileSet;
        _isSetLocked = !isUnlocked;
        _onTapped = onTapped;
        _numTilePartsIncrease = 0;
        Subscribe();
        Refresh();
    }

    /// <summary>Shows a tile as it was before the player received some parts. <see cref="AnimateTilePartsIncrease"/> then adds them.</summary>
    public void SetupForTilePartAnim(int partsGained, int tileEtid, EntityTemplate tileSet)
    {
        Setup(tileEtid, tileSet, isUnlocked: true, onTapped: null);
        // Set after Setup, which resets it to 0, and then rendered again to show the lower count.
        _numTilePartsIncrease = partsGained;
        RenderTileState();
    }

    public void Refresh()
    {
        if (_tileSetEt is not null)
        {
            // A tile that isn't owned has level 0 and is drawn at level 1.
            Tile.ShowTile(6, _tileEtid, Math.Max(Offer.Level, 1));
            RenderTileState();
        }
    }

    public async Task AnimateTilePartsIncrease(float seconds)
    {
        var offer = Offer;
        // At least 1, so that a tile without a part count doesn't cause a division by zero.
        int needed = Math.Max(offer.Style?.NumTileParts ?? 0, 1);
        PartsSlider.Label.SafeSetText(PartsText(offer.Parts, needed));
        // The label already shows the new count while the bar catches up. With 10 parts gained, 30
        // held now and 50 needed, the bar moves from 20/50 = 0.4 to 0.6.
        await PartsSlider.Bar.FillTo((float)offer.Parts / needed, seconds).Ease(Ease.InSine).Ended;
        _numTilePartsIncrease = 0;
        // The view can be destroyed while the bar fills, and its objects must not be touched after
        // that.
        if (!IsDestroyed)
        {
            Refresh();
        }
    }

    public static string PartsText(int parts, int needed) => string.Format(LocaleUtils.Culture, "{0:N0}/{1:N0}", parts, needed);

    protected override void OnDestroy() => Unsubscribe();

    private void Subscribe()
    {
        // Setup can run again on the same view; removing the old handler first keeps it to one
        // subscription.
        Unsubscribe();
        _manager = ServiceLocator.CollectionLevelManager;
        _manager.TileEquipped += OnTileEquipped;
    }

    private void Unsubscribe()
    {
        if (_manager is not null)
        {
            _manager.TileEquipped -= OnTileEquipped;
            _manager = null;
        }
    }

    private void RenderTileState()
    {
        var offer = Offer;
        // A look without a style counts as available although its level is 0.
        bool isMissing = (!offer.IsOwned && offer.Style is not null) || _numTilePartsIncrease != 0;
        bool isLocked = isMissing && _isSetLocked;
        LockIconContainer.SetActive(isLocked);
        TileCanvasGroup.Alpha = isLocked ? 0.5f : 1;
        CostContainer.SetActive(isMissing && !isLocked && !TileOffer.ComeInParts);
        PartsContainer.SetActive(isMissing && !isLocked && TileOffer.ComeInParts);
        CurrentContainer.SetActive(!isMissing && offer.IsEquipped);
        EquipButtonContainer.SetActive(!isMissing && !offer.IsEquipped);
        UpgradeContainer.SetActive(!isMissing && offer is { NextLevel: not null, CanAfford: true });
        // The equipped tile wins over the other looks. A tile shown with a price stays "default",
        // while one shown with parts is "disabled".
        BackgroundSwitch.State = !isMissing && offer.IsEquipped ? "current" : isLocked || PartsContainer.ActiveSelf ? "disabled" : "default";
        if (CostContainer.ActiveSelf)
        {
            CostIcon.SafeSetIcon(offer.SetCurrency).WrapErrors();
            CostLabel.Text = StringUtils.FormatNumber(offer.SetCost);
            BuyButton.SetActive(offer.CanAfford);
        }
        else if (PartsContainer.ActiveSelf)
        {
            int parts = offer.Parts - _numTilePartsIncrease;
            int needed = Math.Max(offer.Style?.NumTileParts ?? 0, 1);
            PartsSlider.Bar.Fill = (float)parts / needed;
            PartsSlider.Label.SafeSetText(PartsText(parts, needed));
        }
    }

    /// <summary>
    /// Renders whatever the id is, because the tile that was equipped before must lose its mark
    /// too.
    /// </summary>
    private void OnTileEquipped(int tileEtid) => RenderTileState();

    private void OnTapTile()
    {
        if (!LockIconContainer.ActiveSelf)
        {
            _onTapped?.Invoke(_tileEtid, _tileSetEt);
        }
    }

    private Task OnEquipTile() => ServiceLocator.CollectionLevelManager.Equip(_tileEtid);
}
