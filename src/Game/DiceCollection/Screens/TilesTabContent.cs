using Studio.Engine;

namespace Studio.Game;

/// <summary>The lobby's tab with all sets of dice tiles.</summary>
public sealed class TilesTabContent : BaseHomeTabContent
{
    private const int SecondsWithoutDot = 86400;

    public ResourceWidget CollectionLevelResource = null!;
    public ResourceWidget TileUpgradeWidget = null!;
    public RecyclingList Scroller = null!;
    public TilesTabSectionCellView TileSectionTemplate = null!;

    public override int FeatureEtid => KnownETs.FeatureCosmetics;

    /// <summary>Its button is always visible. While the feature is locked, it explains how to unlock it.</summary>
    public override bool HasButton => true;

    /// <summary>
    /// The number of unclaimed rewards of collection levels. Without any, 1 if the player can afford a tile, which is only shown once a day.
    /// </summary>
    public override int News
    {
        get
        {
            var player = GameState.Player;
            if (!TileOffer.ComeInParts
                && GameTime.Now.ToUnixTime() - player.ClientTimers.GetValueOrDefault(ClearTilesBadgeCommand.Timer) > SecondsWithoutDot
                && ServiceLocator.CollectionLevelManager.CanAffordAnyTile(player, GameTime.Now) is > 0 and var currency
                && player.CosmeticsState?.BadgesActive.GetValueOrDefault(currency) != true)
            {
                SetTilesBadgeCommand.Create(currency).Enqueue().WrapErrors();
            }

            int rewards = player.CollectionLevelThresholdsUncollected.Count;
            return rewards > 0 || IsOpen ? rewards : player.CosmeticsState?.BadgesActive.Values.Any(isActive => isActive) == true ? 1 : 0;
        }
    }

    public override void Display()
    {
        // The tab must be active so that the sets can be measured in place.
        SceneObject.SetActive(true);
        CollectionLevelResource.Init(KnownETs.ResourceCollectionLevel);
        TileUpgradeWidget.Init(KnownETs.ResourceTileUpgrade);
        Render();
        base.Display();
        Stats.Count(StatsAction.tiles_tab_viewed);
        ClearTilesBadgeCommand.Create().Enqueue().WrapErrors();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { CosmeticsTabShown = new() });
    }

    /// <summary>Sets whose tiles the player can collect now come first.</summary>
    private void Render()
    {
        var player = GameState.Player;
        var rows = ServiceLocator.CollectionLevelManager.TileSetEts.Select(set =>
        {
            var requirements = CollectionLevelManager.GetRequirements(player, set.Components.TileSet);
            return new TilesTabSectionCellData(
                set,
                ServiceLocator.Requirements.CheckRequirements(requirements.Unlock, player, GameTime.Now),
                ServiceLocator.Requirements.CheckRequirements(requirements.Visible, player, GameTime.Now),
                (tile, tileSet) => OpenTile(tile, tileSet).WrapErrors());
        });
        Scroller.Show([.. rows.OrderBy(row => !row.IsUnlocked).ThenBy(row => row.TileSetComponent.SortPriority)], TileSectionTemplate, (cell, row) => cell.Setup(row));
    }

    private async Task OnLevelsTapped()
    {
        await CollectionLevelDialog.Display("tiles_tab_hud", -1);
        if (!IsDestroyed)
        {
            Render();
            CollectionLevelResource.UpdateBadge();
        }
    }

    private async Task OpenTile(int tileEtid, EntityTemplate tileSet)
    {
        await TileEquipDialog.Display(tileEtid, tileSet.Components.TileSet);
        if (!IsDestroyed)
        {
            Render();
        }
    }
}
