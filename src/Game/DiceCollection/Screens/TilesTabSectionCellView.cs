/*
 * Fills one list row with a set's name, colors, lock state and tiles whenever TilesTabContent
 * binds a TilesTabSectionCellData to it. Setup filters the set's tile ids through
 * GetTileStyleEtids and hands each to a TilesTabSectionTileView, along with the lock state and the
 * tap callback. RefreshTileViews later redraws those same tile views without filtering the ids
 * again.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A set of dice tiles with its name and tiles.</summary>
public sealed class TilesTabSectionCellView : Component
{
    public const string MarkStart = "TileSection_";

    /// <summary>Lets tutorials highlight the set by its sort priority.</summary>
    public UXHighlightableElement Mark = null!;
    public Panel BackgroundImage = null!;
    public Panel RibbonImage = null!;
    public Picture TileSetIconImage = null!;
    public ResourceWidget TileSetCurrencyWidget = null!;
    public TextLabel TileSetNameLabels = null!;

    /// <summary>"unlocked", or "locked" while the contents of the set are still a secret.</summary>
    public StateSwitch VisibleSwitch = null!;

    /// <summary>"unlocked" or "locked".</summary>
    public StateSwitch LockedSwitch = null!;
    public TextLabel LockedLabel = null!;
    public TilesTabSectionTileView TileViewTemplate = null!;

    private readonly List<TilesTabSectionTileView> _tileViews = [];

    public TilesTabSectionCellData? Data { get; private set; }

    /// <summary>Returns the visible tiles. Exclusive ones are included only if the player has them.</summary>
    public static List<int> GetTileStyleEtids(TilesTabSectionCellData data)
    {
        var player = GameState.Player;
        // Ids of 0 or less pass unchecked. Others need a tile style and met visibility
        // requirements. Without a cosmetics state, exclusive tiles drop out, since null == true is
        // false. The set's own order is kept.
        return [.. data.TileSetComponent.TileStyleEtids.Where(id =>
            id <= 0
            || (ET.Get(id)?.Components.TileStyle is { } tile
                && ServiceLocator.Requirements.CheckRequirements(tile.VisibleRequirements, player, GameTime.Now)
                && (!tile.IsExclusiveTile || player.CosmeticsState?.TileStates.ContainsKey(id) == true)))];
    }

    public void Setup(TilesTabSectionCellData data)
    {
        Data = data;
        var set = data.TileSetComponent;
        // The key depends on the set, so the mark is unregistered under its old key before it
        // changes. A sort priority of 3 gives "TileSection_3".
        Mark.UnRegister();
        Mark.HighlightKey = MarkStart + set.SortPriority;
        Mark.Register();
        TileSetNameLabels.Text = Loc.alize(set.Name);
        BackgroundImage.SafeSetColor(set.PaperColor);
        RibbonImage.SafeSetColor(set.RibbonColor);
        TileSetIconImage.SafeSetIcon(data.EntityTemplate.EntityTemplateId).WrapErrors();
        // An unlocked set shows its contents even if IsVisible is false.
        VisibleSwitch.State = data.IsUnlocked || data.IsVisible ? "unlocked" : "locked";
        LockedSwitch.State = data.IsUnlocked ? "unlocked" : "locked";
        // Falls back to "?" when no level is found that unlocks the set.
        LockedLabel.Text = ServiceLocator.CollectionLevelManager.FindLevelThatUnlocks(GameState.Player, set) is { } level ? StringUtils.FormatNumber(level) : "?";
        bool hasCurrency = !set.IsPremiumSet && !TileOffer.ComeInParts;
        TileSetCurrencyWidget.SafeSetActive(hasCurrency && data.IsUnlocked);
        if (hasCurrency)
        {
            TileSetCurrencyWidget.Init(set.TileSetCurrencyEtid);
        }

        _tileViews.ShowEach(TileViewTemplate, GetTileStyleEtids(data), (view, tile) => view.Setup(tile, data.EntityTemplate, data.IsUnlocked, data.OnTileTapped));
    }

    public void RefreshTileViews() => _tileViews.ForEach(view => view.Refresh());
}
