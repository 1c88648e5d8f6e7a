/*
 * Taps through matches, chests and the decoration screen, and checks that bricks are spent and a
 * completed world is rewarded exactly once. Begin prepares a match whose turn fills a chest, and
 * BuildAllBut then skips most of the building by editing the player's completed tasks and bricks
 * directly. The static properties read the current player each time, so a test has to store a
 * value such as the first world or the gems before the step that changes it.
 */
namespace Studio.Game.Tests;

/// <summary>A player taps the way from the bricks in a chest to a completed world, in the whole game with its services.</summary>
public sealed class BuildingByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static Player Player => GameState.Player;

    private static int Gems => Player.GetGems(GameTime.Now);

    private static int Bricks => Player.GetResourceValue(KnownETs.ResourceDecorate, GameTime.Now, includeExpiring: true);

    private static int World => DecorationWorlds.Current.TaskWorldEtid;

    private static int Built => DecorationWorlds.GetProgress(World).Built;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Bricks_from_a_chest_build_a_world_that_is_rewarded_once_despite_repeated_taps()
    {
        string match = Begin();
        _game.OpenMatch(match);
        // Begin leaves the chest at 9950 of 10000, so this die has to add at least 50.
        _game.Tap(_game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).First(die => die.DiceValue == 1).SceneObject);
        _game.Tap("SubmitButton");
        _game.Tap("ChestAnimator");
        _game.Tap("CollectButton");
        Assert.Equal(9 + 1, Bricks);

        _game.GoHome();
        _game.Tap("DecorationTabButton");
        _game.Tap("GotItButton");
        _game.Tap("BuildNow", times: 2);
        _game.WaitUntil(() => Built == 1);
        // Gives the second tap time to do harm before the result is checked.
        _game.Run(3);
        // One part costs four or five of the ten bricks. Paying twice would leave two at most.
        Assert.Equal((1, true), (Built, Bricks is 5 or 6));

        // Everything is built except for the last tasks of two chains, and there are enough bricks for both.
        int first = World;
        _game.Do(() => BuildAllBut(2));
        // BuildAllBut changes the player behind the screen's back, so the tab is left and reopened
        // before its rows are read.
        _game.Tap("HomeTabButton");
        _game.Tap("DecorationTabButton");
        int gems = Gems;
        // The list is fixed before the taps, because Rows is evaluated lazily and drops rows that
        // can no longer be completed.
        var rows = Rows().ToList();
        rows.ForEach(row => _game.Tap(row.SceneObject));
        _game.Run(3);
        // Both rows were tapped in quick succession, but only one part is built. The other is
        // still open for the tap below.
        Assert.Equal(9, Built);
        _game.Tap(rows.Find(row => !ServiceLocator.Task.IsTaskComplete(row.TaskEtid))!.SceneObject, fingers: 2);
        _game.WaitUntil(() => _game.Top is DecorationCompletedDialog, 20, "Nobody celebrates the world");
        // BuildAllBut left just enough bricks for the two parts, so these five came with the
        // completed world, as did the ten gems. Single also fails if the world is recorded twice.
        Assert.Equal((gems + 10, 5, first), (Gems, Bricks, Assert.Single(Player.CompletedDecorationWorlds)));
        _game.Run(2);
        _game.PressBack();

        // The next world opens, and the player has enough bricks for its first part.
        _game.Run(3);
        Assert.NotEqual(first, World);
        _game.Tap("BuildNow");
        _game.WaitUntil(() => Built == 1);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_reward_for_a_completed_world_is_paid_after_a_restart_if_it_was_missed()
    {
        string match = Begin();
        int first = World;
        // All tasks are marked as done without the command that pays the reward, as if the game
        // had stopped in between.
        _game.Do(() => BuildAllBut(0));
        _game.Do(FeatureBarTest.OpenAllChestsOfToday);
        _game.Do(() => SetFlagCommand.Create("decorate_tutorial", 1).Enqueue().WrapErrors());
        _game.Run(1);
        _game.Reopen();
        _game.StartToScreen();
        _game.GoHome();
        // Counted only after the restart, so that gems from the chests opened above are not taken
        // for the reward.
        int gems = Gems;
        Assert.Empty(Player.CompletedDecorationWorlds);

        _game.Tap("DecorationButton");
        _game.WaitUntil(() => _game.Top is DecorationCompletedDialog, 20, "The reward is lost");
        Assert.Equal((gems + 10, first), (Gems, Assert.Single(Player.CompletedDecorationWorlds)));
        _game.Run(2);
        _game.PressBack();
        _game.Run(3);

        // Matches can be opened from this screen, too.
        _game.OpenMatch(match);
        _game.GoHome();
        _game.Tap("DecorationButton");
        _game.Tap("ExitButton");
        _game.GoHome();
        // The second visit to the screen must not pay again.
        Assert.Equal(gems + 10, Gems);
        Assert.Empty(_game.Errors);
    }

    private static IEnumerable<TaskListItemView> Rows() => ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<TaskListItemView>()
        .Where(row => ServiceLocator.Task.CanTaskBeCompleted(row.TaskEtid));

    /// <summary>Completes everything except for the last tasks of <paramref name="count"/> chains, and grants the bricks for these.</summary>
    private static void BuildAllBut(int count)
    {
        var chains = ServiceLocator.Task.GetTaskChains(DecorationWorlds.GroupOf(World));
        // The earlier tasks of these chains are completed, so their last ones are next in line.
        int[] left = [.. chains.Take(count).Select(chain => chain[^1])];
        // Cleared first, so that parts already built by tapping are not listed twice.
        Player.CompletedTasks.Clear();
        Player.CompletedTasks.Add(chains.SelectMany(chain => chain).Except(left));
        int cost = left.Sum(task => ET.Get(task)!.Components.Task.GetCosts(Player).Single().Amount);
        // Brings the bricks to exactly the cost. With ten bricks and nothing left to build, this
        // grants minus ten.
        Player.GrantResource(KnownETs.ResourceDecorate, cost - Bricks, GameTime.Now, new GrantContext(GrantContextType.Admin));
    }

    /// <summary>Starts a match for a player with eighteen matches, whose next banked turn fills a chest.</summary>
    private string Begin()
    {
        _game.StartFirstMatch();
        var (id, _) = _game.StartTurn(turn =>
        {
            Player.Flags[MatchTutorials.MainFlag] = Player.Flags[MatchTutorials.ReRollFlag] = -1;
            Player.PlayerStats = new() { GamesPlayed = 18 };
            // Only 50 are missing to fill the chest, so a single turn is enough.
            Player.TurnProgressChestState = new()
            {
                CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
                CurrentChestIndex = 3,
                CurrentProgress = 9950,
                CurrentThreshold = 10000,
            };
            // The dice need a 1, which the first test looks for and taps.
            turn.Dice.Add([1, 2, 3, 3, 4, 6]);
        });
        _game.GoHome();
        return id;
    }
}
