/*
 * Simulates up to 100 days on which a player first spends all bricks and then plays the day's
 * turns, which fill the progress chest with new ones. Collector.UseBricks returns a reward on a
 * day that completes a world, and these days give the time per world and the gems per day. Bricks
 * found on one day are therefore built on the next.
 */
namespace Studio.Game.Tests;

// Checks how fast a regular player builds worlds.
public sealed partial class BalanceTest
{
    [Fact]
    public async Task Completing_a_world_takes_about_three_weeks_and_earns_about_one_gem_a_day()
    {
        var player = _game.Player;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        player.PlayerStats = new() { GamesPlayed = 18 };
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        ServiceLocator.Task.Init();
        var finished = new List<int>();
        int gems = 0;
        for (int day = 0; day < 100 && !DecorationWorlds.AreAllComplete; day++)
        {
            // Read before building, because completing this world can change which one is current.
            int world = DecorationWorlds.Current.TaskWorldEtid;
            var given = await Collector.UseBricks();
            Assert.True(day > 0 || DecorationWorlds.GetProgress(world).Built > 0, "There is nothing to build on the first day");
            if (given is not null)
            {
                gems += given.Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount);
                finished.Add(day);
            }

            for (int turn = 0; turn < TurnsADay; turn++)
            {
                MatchPlayerTurnEndCommand.HandleTurnProgressChest(player, GameTime.Now, PointsATurn);
            }

            _game.Wait(TimeSpan.FromDays(1));
        }

        Assert.Equal(3, finished.Count);
        // Pairs each finishing day with the one before it, and the first with day 0: days 20, 41
        // and 61 give 20, 21 and 20 days.
        Assert.All(finished.Zip(finished.Prepend(0)), world => Assert.InRange(world.First - world.Second, 18, 22));
        Assert.InRange(gems / (double)finished[^1], 0.8, 1.2);

        // A player who has built everything finds no more bricks until a new world is added.
        Assert.Equal(0, FindBricks());
        player.Tuning.DecorationWorldSequence.Add(new DecorationWorldTuning { TaskWorldEtid = -1 });
        Assert.True(FindBricks() > 0);

        // Returns the increase over one day of turns, so bricks left over from earlier do not
        // count.
        int FindBricks()
        {
            int bricks = _game.Have(KnownETs.ResourceDecorate);
            _game.Wait(TimeSpan.FromDays(1));
            for (int turn = 0; turn < TurnsADay; turn++)
            {
                MatchPlayerTurnEndCommand.HandleTurnProgressChest(player, GameTime.Now, PointsATurn);
            }

            return _game.Have(KnownETs.ResourceDecorate) - bricks;
        }
    }
}
