using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab of the lobby with all sets of dice tiles.</summary>
public sealed class TilesTabContent : BaseHomeTabContent
{
    private const int SecondsWithoutDot = 86400;

    public ResourceWidget CollectionLevelResource = null!;
    public ResourceWidget TileUpgradeWidget = null!;
    public RecyclingList Scroller = null!;
    public TilesTabSectionCellView TileSectionTemplate = null!;

    public override int FeatureEtid => KnownETs.FeatureCosmetics;

    /// <summary>Its button stands in the bar from the start, and tells what opens it.</summary>
    public override bool HasButton => true;

    /// <summary>Rewards of the collection's levels that wait, and dice that the player can afford: those once a day at most.</summary>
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
        // The sets are measured where they stand.
        SceneObject.SetActive(true);
        CollectionLevelResource.Init(KnownETs.ResourceCollectionLevel);
        TileUpgradeWidget.Init(KnownETs.ResourceTileUpgrade);
        Render();
        base.Display();
        Stats.Count(StatsAction.tiles_tab_viewed);
        ClearTilesBadgeCommand.Create().Enqueue().WrapErrors();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { CosmeticsTabShown = new() });
    }

    /// <summary>What the player can collect now comes first.</summary>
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
