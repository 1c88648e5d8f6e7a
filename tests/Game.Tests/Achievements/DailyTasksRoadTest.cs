/*
 * Drives the daily tasks through real buttons and dialogs, with a calendar that the test can move.
 * Begin prepares a player with three chosen tasks and a turn ready to bank, and returns the match
 * id at the home screen. One test then claims by hand with double taps and restarts, the other
 * lets the day run out and checks what is paid without a claim. Both compare gems and experience
 * with values read just before the step under test.
 */
namespace Studio.Game.Tests;

/// <summary>A player taps the way from a banked turn to the chest of the daily tasks, in the whole game with its services.</summary>
public sealed class DailyTasksRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public DailyTasksRoadTest() => _game = new StartedGame(time: _time);

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static int Experience => GameState.Player.GetResourceValue(KnownETs.Xp, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Daily_task_rewards_and_the_chest_are_granted_once_despite_double_taps_and_restarts()
    {
        // The scores lie just short of their goals, so that banking three ones once completes all
        // three tasks together, which the wait for a WaitingCount of 3 confirms.
        string id = Begin(("e_daily_task_bank", 24_500), ("e_daily_task_turns", 39), ("e_daily_task_triple", 14));
        _game.OpenMatch(id);
        // ToList settles which dice to tap before the first tap, so a tap that changes the tray
        // can't disturb the loop.
        foreach (var die in _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).Where(die => die.DiceValue == 1).ToList())
        {
            _game.Tap(die.SceneObject);
        }

        _game.Tap("SubmitButton");
        _game.WaitUntil(() => DailyTasks.Get().WaitingCount == 3, 20, "The turn does not count");
        _game.Run(1);

        // Each reward is only granted once, even if the button is tapped twice.
        Reopen();
        int gems = Gems;
        int experience = Experience;
        Assert.Equal(ServiceLocator.Achievements.GetNumClaimableAchievements().ToString(), LobbyScreenView.Current!.AchievementsTabButton!.BadgeText!.Text);
        _game.Tap("DailyTasksButton");
        for (int done = 1; done <= 3; done++)
        {
            _game.Tap("ClaimButton", times: 2);
            _game.WaitUntil(() => DailyTasks.Get().Done == done, 20, "The task does not pay");
            _game.Run(3);
            // Each task pays 10 experience and no gems, so the second round expects 20 more than
            // at the start. A double tap that paid twice would already show 20 in the first round.
            Assert.Equal((gems, experience + (10 * done)), (Gems, Experience));
        }

        // Kill the game once while the chest can be claimed, and once while it is open.
        Reopen();
        _game.Tap("DailyTasksButton");
        _game.Tap("ClaimChestButton", times: 2);
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 20, "The chest does not come");
        _game.Run(1);
        // The tasks' experience has led to a new level, which grants five gems.
        Assert.Equal(gems + 5 + 3, Gems);
        // Restarts straight from the open chest, without the helper that would also go home. The
        // gems must still be 8 above the start, 5 for the level and 3 from the chest, so the pay
        // doesn't depend on closing the dialog.
        _game.Reopen();
        _game.StartToScreen();
        Assert.Equal((gems + 5 + 3, true), (Gems, DailyTasks.Get().IsOver));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void At_midnight_daily_tasks_are_replaced_and_unclaimed_rewards_are_granted_and_shown()
    {
        // Only the first task is complete from the outset, and nobody claims it, so midnight has
        // exactly one reward of 10 experience to grant.
        Begin(("e_daily_task_bank", 25_000), ("e_daily_task_turns", 3), ("e_daily_task_triple", 14));
        _game.GoHome();
        int experience = Experience;
        var today = DailyTasks.Get().Tasks;
        // Tasks has its own order: Begin adds the score of 3 second, but it comes last here.
        Assert.Equal([25_000, 14, 3], today.Select(task => AchievementsManager.Of(task).Score));
        _game.Tap("DailyTasksButton");
        _game.Run(1);

        _time.Ahead += TimeSpan.FromDays(1);
        // Moving the calendar is followed by a synchronization of the game's clock. Nine zeros
        // after the Unix seconds turn them into nanoseconds.
        _game.Do(() => ServiceLocator.Time.Synchronize($"{_time.GetUtcNow().ToUnixTimeSeconds()}000000000"));
        // None of the old tasks may be among the new ones, so a partly replaced list keeps the
        // wait going.
        _game.WaitUntil(() => !today.Intersect(DailyTasks.Get().Tasks).Any(), 20, "The day does not end");
        _game.Run(1);
        Assert.IsType<DailyTasksDialog>(_game.Top);
        Assert.Null(_game.Find("ClaimButton"));
        Assert.Equal(experience + 10, Experience);

        _game.PressBack();
        _game.Run(1);
        // The first visits to the home screen show tutorials for new players.
        for (int visit = 0; visit < 4 && _game.Top is null; visit++)
        {
            _game.Tap("NewGameButton");
            _game.WaitForTable();
            // Raises the count by hand, so that each visit home comes after one more game without
            // playing a match to its end. The loop stops as soon as a visit leaves a dialog open.
            _game.Do(() => GameState.Player.PlayerStats.GamesPlayed++);
            _game.GoHome(wanted: typeof(UncollectedGoalsDialog));
        }

        Assert.IsType<UncollectedGoalsDialog>(_game.Top);
        _game.Run(2);
        _game.PressBack();
        _game.Run(3);
        // The dialog only reports what midnight has paid: experience stays at 10 above the start,
        // and once seen it isn't due again.
        Assert.Equal((experience + 10, false), (Experience, UncollectedGoalsDialog.ShouldDisplay()));

        // Players who leave are reminded on the following days.
        _game.Do(ServiceLocator.LocalNotifs.DoFullSchedule);
        string reminder = _game.Do(() => Loc.alize(LocalizationSheet.Notifications, "daily_tasks"));
        Assert.Equal(4, ServiceLocator.LocalNotifs.PendingNotifications.Count(planned => planned.Body == reminder));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Starts a turn that can bank three ones, for a player with these daily tasks.</summary>
    private string Begin(params (string Name, int Score)[] tasks)
    {
        _game.StartFirstMatch();
        var (id, _) = _game.StartTurn(turn =>
        {
            var player = GameState.Player;
            player.Flags[MatchTutorials.MainFlag] = player.Flags[MatchTutorials.ReRollFlag] = -1;
            player.PlayerStats = new() { GamesPlayed = 16 };
            turn.Dice.Add([1, 1, 1, 3, 4, 6]);
        });
        // The game has to assign its own tasks first. Only then does the group state exist whose
        // list is replaced below, and a later assignment can't overwrite the chosen tasks.
        _game.WaitUntil(() => DailyTasks.Get().Tasks.Count == 3, 20, "There are no tasks");
        _game.Do(() =>
        {
            var player = GameState.Player;
            var active = player.AchievementGroupStates[KnownETs.DailyTaskAchievementGroup].ActiveAchievementEtids;
            active.Clear();
            foreach (var (name, score) in tasks)
            {
                int etid = player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;
                active.Add(etid);
                // A fresh state replaces whatever score the task had, so the tests can rely on
                // exact numbers.
                player.AchievementStates[etid] = new() { NotifTierIndex = -1, Score = score };
            }
        });
        _game.GoHome();
        return id;
    }

    private void Reopen()
    {
        _game.Reopen();
        _game.StartToScreen();
        _game.GoHome();
    }
}
