namespace Studio.Game.Tests;

/// <summary>Spends at once what a player has collected, as eager players do.</summary>
internal static class Collector
{
    /// <summary>Improves dice, the lowest first, and takes what the collection's levels bring.</summary>
    public static async Task UseDice(Player player)
    {
        foreach (int tile in (player.CosmeticsState?.TileStates ?? []).OrderBy(pair => pair.Value.Level).Select(pair => pair.Key).ToList())
        {
            var style = ET.Get(tile)!.Components.TileStyle;
            int level = player.CosmeticsState!.TileStates[tile].Level;
            if (level <= style.UpgradeLevels.Count
                && player.GetResourceValue(KnownETs.ResourceTileUpgrade, GameTime.Now, includeExpiring: true) >= style.UpgradeLevels[level - 1].TileUpgradeCurrencyCost)
            {
                Assert.True((await BuyOrUpgradeTileCommand.Create(tile).Enqueue()).Successful);
            }
        }

        foreach (int level in player.CollectionLevelThresholdsUncollected.Keys.ToList())
        {
            Assert.True((await ClaimCollectionLevelCommand.Create(level).Enqueue()).Successful);
        }
    }

    /// <summary>Builds what there are bricks for. Gives what a finished world has brought; null when none is finished.</summary>
    public static async Task<IReadOnlyList<Grant>?> UseBricks()
    {
        int world = DecorationWorlds.Current.TaskWorldEtid;
        string group = DecorationWorlds.GroupOf(world);
        while (ServiceLocator.Task.GetActiveTasksInGroup(group).FirstOrDefault(ServiceLocator.Task.CanTaskBeCompleted) is > 0 and var task)
        {
            await ServiceLocator.Task.CompleteTask(task, force: false);
        }

        return DecorationWorlds.IsRewardDue(world) ? (await DecorationWorldCompletedCommand.Create(world).Enqueue()).Given : null;
    }
}
