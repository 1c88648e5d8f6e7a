namespace Studio.Game.Tests;

/// <summary>Immediately spends everything that a player has collected, as eager players do.</summary>
internal static class Collector
{
    /// <summary>Upgrades dice, starting with the lowest level, and claims the rewards of collection levels.</summary>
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

    /// <summary>Builds everything that the player has enough bricks for. Returns the reward if that completes a world, or null.</summary>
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
