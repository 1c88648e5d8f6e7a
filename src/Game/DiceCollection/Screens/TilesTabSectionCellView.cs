using Studio.Engine;

namespace Studio.Game;

/// <summary>A set of dice tiles: its name, and each of its tiles.</summary>
public sealed class TilesTabSectionCellView : Component
{
    public const string MarkStart = "TileSection_";

    /// <summary>Lets tutorials point at the set by its place among all.</summary>
    public UXHighlightableElement Mark = null!;
    public Panel BackgroundImage = null!;
    public Panel RibbonImage = null!;
    public Picture TileSetIconImage = null!;
    public ResourceWidget TileSetCurrencyWidget = null!;
    public TextLabel TileSetNameLabels = null!;

    /// <summary>"unlocked" or "locked": what is in the set stays a secret for a while.</summary>
    public StateSwitch VisibleSwitch = null!;

    /// <summary>"unlocked" or "locked".</summary>
    public StateSwitch LockedSwitch = null!;
    public TextLabel LockedLabel = null!;
    public TilesTabSectionTileView TileViewTemplate = null!;

    private readonly List<TilesTabSectionTileView> _tileViews = [];

    public TilesTabSectionCellData? Data { get; private set; }

    /// <summary>The tiles that the player may see; exclusive ones only when he has them.</summary>
    public static List<int> GetTileStyleEtids(TilesTabSectionCellData data)
    {
        var player = GameState.Player;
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
        Mark.UnRegister();
        Mark.HighlightKey = MarkStart + set.SortPriority;
        Mark.Register();
        TileSetNameLabels.Text = Loc.alize(set.Name);
        BackgroundImage.SafeSetColor(set.PaperColor);
        RibbonImage.SafeSetColor(set.RibbonColor);
        TileSetIconImage.SafeSetIcon(data.EntityTemplate.EntityTemplateId).WrapErrors();
        VisibleSwitch.State = data.IsUnlocked || data.IsVisible ? "unlocked" : "locked";
        LockedSwitch.State = data.IsUnlocked ? "unlocked" : "locked";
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
