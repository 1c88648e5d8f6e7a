/*
 * Simulates a player day by day until the regular dice are collected and at their top level. Each
 * day feeds the turns to the progress chest, lets Collector.UseDice spend what was won, notes the
 * milestones reached and then moves the clock on. The days and gems at these milestones give the
 * rates that are checked.
 */
namespace Studio.Game.Tests;

// Checks how fast a regular player collects dice.
public sealed partial class BalanceTest
{
    private const int TurnsADay = 72;
    private const int PointsATurn = 550;

    [Fact]
    public async Task A_regular_player_collects_a_die_about_every_two_days_and_maxes_one_out_every_ten()
    {
        var player = _game.Player;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        // The services use the same settings.
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.CosmeticMetaV2] = "1", [ExperimentNames.CosmeticsGrant] = "1" });
        player.PlayerStats = new() { GamesPlayed = 1 };
        var manager = ServiceLocator.CollectionLevelManager;
        manager.Init(player, GameTime.Now);
        // Counts the styles outside premium sets; the limits below are days per die, so they scale
        // with this number.
        int all = manager.TileSetEts.Select(et => et.Components.TileSet).Where(set => !set.IsPremiumSet).Sum(set => set.TileStyleEtids.Count);
        int gems = _game.Gems;
        int first = 0, complete = 0, top = 0, gemsWhenComplete = 0;
        // If the goal isn't reached within 15 days per die, top stays 0 and its range check fails.
        for (int day = 1; day <= 15 * all && top == 0; day++)
        {
            for (int turn = 0; turn < TurnsADay; turn++)
            {
                MatchPlayerTurnEndCommand.HandleTurnProgressChest(player, GameTime.Now, PointsATurn);
            }

            await Collector.UseDice(player);
            var tiles = player.CosmeticsState!.TileStates;
            // Zero means not reached yet, so a later day can't replace the first one.
            first = first == 0 && tiles.Count > 0 ? day : first;
            if (complete == 0 && tiles.Count == all)
            {
                (complete, gemsWhenComplete) = (day, _game.Gems);
            }

            top = tiles.Count == all && tiles.Values.All(tile => tile.Level == 4) ? day : top;
            _game.Wait(TimeSpan.FromDays(1));
        }

        Assert.Equal(1, first);
        Assert.InRange((double)complete / all, 2, 2.5);
        Assert.InRange((double)top / all, 9, 11);
        Assert.InRange((gemsWhenComplete - gems) / (double)complete, 0.3, 1.5);

        // At this point, three of the daily chests can only contain gems.
        Assert.InRange((_game.Gems - gemsWhenComplete) / (double)(top - complete), 3, 4);
    }
}
