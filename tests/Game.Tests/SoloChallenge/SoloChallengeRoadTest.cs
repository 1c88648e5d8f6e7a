/*
 * Plays the solo challenge on the real table and checks its attempts, goal and prize through
 * double taps, kills and day changes. Begin prepares a player with a chosen goal and must come
 * first; Open then shows the dialog, from which a match is started or, through Continue, resumed.
 * Turns are either played by TablePlayer or handed in directly by Submit when only the score
 * matters. Two clocks count, the services' Calendar and the game's own, and PassDay moves both.
 * Gems are noted before a step and compared after it, so that a missing or double prize shows.
 */
namespace Studio.Game.Tests;

/// <summary>A player takes part in the solo challenge, in the whole game with its services.</summary>
public sealed class SoloChallengeRoadTest : IDisposable
{
    private const string Id = SoloChallengeManager.MatchId;

    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public SoloChallengeRoadTest()
    {
        // The clock is set before the services and the game start with it, so they begin at noon
        // on a Tuesday.
        _time.GoTo(DayOfWeek.Tuesday);
        _game = new StartedGame(time: _time);
    }

    /// <summary>
    /// Looked up on each use, because Begin puts a new state object on the player.
    /// </summary>
    private static SoloChallengeState State => GameState.Player.SoloChallengeState;

    /// <summary>
    /// Needs a match stored under Id, so it can be asked only after one has begun.
    /// </summary>
    private static int TurnsPlayed => GameState.Player.LocalMatches[Id].GameState.Turns.Count;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    [InlineData(10)]
    public void A_player_can_win_the_solo_challenge_and_gets_the_prize_once(int objective)
    {
        Begin(objective);
        int gems = Gems;
        Open();

        // Two taps in one frame start one match.
        _game.Tap(_game.Find("Play")!, fingers: 2);
        _game.WaitForTable();
        // A second match from the second finger would make this 2.
        Assert.Equal(1, State.AttemptsToday);

        var goal = SoloChallengeManager.Objective!;
        // The choice gets the current score and the turns left, worked out anew for each decision:
        // with a limit of 6 and 2 turns played, 4 are left.
        var player = new TablePlayer(_game)
        {
            Choose = turn => SoloPlayer.Choose(
                turn, goal, GameState.Player.LocalMatches[Id].GameState.MyPlayer!.Score, goal.TurnLimit - TurnsPlayed),
        };
        // Counts on across attempts, so a new try doesn't repeat the dice of the lost one, while
        // the numbers used stay the same from run to run.
        int seed = 0;
        while (true)
        {
            // Ends as soon as the result dialog is on top. If 3000 actions don't lead there, the
            // type check below fails instead of the test hanging.
            for (int i = 0; i < 3000 && _game.Top is not SoloChallengeDialog; i++)
            {
                _game.Do(() => _game.Game.Random = new Random(seed++));
                player.Act(Id);
            }

            var end = Assert.IsType<SoloChallengeDialog>(_game.Top);
            _game.Run(1);
            if (end.MainState.State == "won")
            {
                break;
            }

            Assert.Equal(("lost", gems), (end.MainState.State, Gems));
            // Bounds the outer loop: losing a thirteenth attempt fails the test.
            Assert.InRange(State.AttemptsToday, 1, 12);
            // Noted before the tap, since the wait looks for exactly one attempt more.
            int tries = State.AttemptsToday;
            _game.Tap("Again");
            _game.WaitUntil(() => State.AttemptsToday == tries + 1 && _game.Top is null, 20, "There is no other try");
            _game.WaitForTable();
        }

        _game.Tap("Claim");
        _game.Run(1);
        _game.GoHome();
        // The win screen and the way home together may add the reward only once.
        Assert.Equal(gems + SoloChallengeManager.Tuning!.RewardGems, Gems);
        Assert.True(SoloChallengeManager.IsCompletedToday);

        // There was no opponent, so the match adds points to the leaderboards, but no win.
        Assert.True(GameEventManager.GetScore(DailyLeaderboardManager.GetActive(isWeekly: false)!.Event) > 0);
        Assert.Equal(0, GameEventManager.GetScore(DailyLeaderboardManager.GetActive(isWeekly: true)!.Event));
        Assert.Equal(0, GameState.Player.DailyLeaderboardState.GetWeeklyWins(GameTime.Now));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_solo_challenge_match_survives_kills_and_a_day_change_and_pays_its_prize_once()
    {
        Begin(1);
        Open();
        _game.Tap("Play");
        _game.WaitForTable();

        // Kill the game before the first roll, and in the middle of the match.
        _game.KillAndRestart();
        Continue();
        _game.GoHome();
        Submit(900);
        _game.KillAndRestart();
        // The day changes while the match is unfinished, which must neither replace the goal nor
        // use up another attempt.
        PassDay();
        Continue();
        // The goal is 3,000 points and 900 were handed in before the kill, so 2,100 must be
        // missing.
        _game.WaitUntil(() => _game.Table.MatchScoreboard.TaskLabel.Text.Contains("2,100", StringComparison.Ordinal), 20, "The table does not know what is missing");
        Assert.Equal((1, 1), (State.CurrentObjectiveId, State.AttemptsToday));

        // Kill the game after the last turn, before the match is counted, and then after it is counted but before that is saved.
        _game.GoHome();
        // 900 + 2100 reaches the 3,000 exactly. The kill follows before the table is opened again,
        // so the win is not counted yet.
        Submit(2100);
        _game.KillAndRestart();
        int gems = Gems;
        // With saving off, the win below is counted only in memory and is gone after the next
        // kill.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        Continue();
        _game.WaitUntil(() => _game.Top is SoloChallengeDialog, 20, "The match has no end");
        Assert.Equal(("won", "Score 3,000 in 6 turns"), (_game.Find<SoloChallengeDialog>().MainState.State, _game.Find<SoloChallengeDialog>().ObjectiveLabel.Text));
        _game.KillAndRestart();
        // The balance is the old one, since the count was never saved. The match must therefore
        // still be there to continue.
        Assert.Equal(gems, Gems);
        Continue();
        _game.WaitUntil(() => _game.Top is SoloChallengeDialog, 20, "The match has no end");
        _game.KillAndRestart();
        // This time saving was on, so the prize outlives the kill although nobody tapped Claim.
        Assert.Equal(gems + SoloChallengeManager.Tuning!.RewardGems, Gems);

        // The prize has been granted, but the player hasn't seen it yet.
        Continue();
        _game.WaitUntil(() => _game.Top is SoloChallengeDialog, 20, "The prize is never seen");
        _game.Tap("Claim");
        _game.Run(1);
        _game.GoHome();
        // Claim only shows what was granted before. Paying here again would give twice the reward.
        Assert.Equal(gems + SoloChallengeManager.Tuning.RewardGems, Gems);

        // That was yesterday's goal, and today's is still available.
        Open();
        Assert.Equal("available", _game.Find<SoloChallengeDialog>().MainState.State);
        Assert.NotEqual(1, State.CurrentObjectiveId);

        // If the dialog is open when the new day starts at nine, it shows the new goal.
        int today = State.CurrentObjectiveId;
        // The dialog stays open while both clocks move, so it has to notice the change by itself.
        PassDay();
        _game.WaitUntil(() => State.CurrentObjectiveId != today, 20, "The goal is yesterday's");
        Assert.Equal(SoloChallengeManager.Describe(SoloChallengeManager.Objective), _game.Find<SoloChallengeDialog>().ObjectiveLabel.Text);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Leaving_a_solo_challenge_or_running_out_of_turns_loses_the_attempt_but_allows_another()
    {
        Begin(1);
        int gems = Gems;
        Open();
        _game.Tap("Play");
        _game.WaitForTable();
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy, 20, "The match does not begin");
        // Two fingers must open one question only. After a single Cancel no dialog may be left,
        // and the match must still be running.
        _game.Tap(_game.Find("BackButtons")!, fingers: 2);
        _game.Tap("CancelButton");
        _game.Run(1);
        Assert.Equal((SoloChallengeStatus.SoloChallengeInProgress, true, false), (State.Status, _game.Screen is not null, ServiceLocator.UI.IsDialogOpen));

        _game.Tap("BackButtons");
        _game.Tap("RedButton");
        _game.WaitUntil(() => _game.Screen is null, 20, "The player can't leave");
        _game.GoHome();
        // Leaving gives up the match and pays nothing, but the challenge is open again.
        Assert.Equal((SoloChallengeStatus.SoloChallengeAvailable, false, gems), (State.Status, SoloChallengeManager.HasMatch, Gems));

        Open();
        _game.Tap("Play");
        _game.WaitForTable();
        // The new match is the second attempt and starts without the turns of the one that was
        // left.
        Assert.Equal((2, 0), (State.AttemptsToday, TurnsPlayed));
        _game.GoHome();
        // Uses up the turns without reaching the goal: 6 times 450 is 2,700 of 3,000.
        for (int turn = 0; turn < SoloChallengeManager.Objective!.TurnLimit; turn++)
        {
            Submit(450);
        }

        Continue();
        _game.WaitUntil(() => _game.Top is SoloChallengeDialog, 20, "The match has no end");
        _game.Run(1);
        Assert.Equal("lost", _game.Find<SoloChallengeDialog>().MainState.State);
        // Both fingers together may start one attempt, so the count goes from 2 to 3 and not to 4.
        _game.Tap(_game.Find("Again")!, fingers: 2);
        _game.WaitUntil(() => _game.Top is null && _game.Screen is { RollFirstButton.ActiveInHierarchy: true }, 20, "There is no other try");
        Assert.Equal((3, 0, gems), (State.AttemptsToday, TurnsPlayed, Gems));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Advances the clocks of the services and of the running game by a day.</summary>
    private void PassDay()
    {
        // The services and the game keep separate clocks. Moving one alone would leave them a day
        // apart. Both steps add to the present offset, so calls add up.
        _time.Ahead += TimeSpan.FromDays(1);
        ServiceLocator.Time.SetTimeOffset(ServiceLocator.Time.GetTimeOffset() + TimeSpan.FromDays(1));
    }

    /// <summary>Resumes the current match.</summary>
    private void Continue()
    {
        // Needs a match that has begun, since only then can "Continue" be tapped.
        Open();
        _game.Tap("Continue");
        _game.WaitUntil(() => _game.Screen is not null, 20, "The match does not go on");
        _game.Run(1);
    }

    private void Submit(int score)
    {
        // Hands the turn in as a command, without dice or table. Enqueue isn't awaited here; the
        // second that follows lets the command run.
        _game.Do(() => MatchLocalSubmitTurnCommand.Create(Id, score, botSubmit: false, []).Enqueue().WrapErrors());
        _game.Run(1);
    }

    private void Begin(int objective)
    {
        _game.StartFirstMatch();
        _game.Do(() =>
        {
            var player = GameState.Player;
            (player.PlayerStats ??= new()).GamesPlayed = 24;
            player.Flags[MatchTutorials.MainFlag] = player.Flags[MatchTutorials.ReRollFlag] = -1;
            // Today's index makes the chosen goal count as today's. With another day's index it
            // would be due for replacement.
            player.SoloChallengeState = new() { CurrentObjectiveId = objective, DailyCycleDayIndex = SoloChallengeManager.Today };
        });
        _game.GoHome();
    }

    /// <summary>Opens the challenge from the home screen, by tapping its card and its row at the same time.</summary>
    private void Open()
    {
        _game.WaitUntil(() => _game.FindAll<SoloChallengeCarouselView>().Any(), 20, "There is no challenge");
        _game.ShowCard(SoloChallengeFeature.Card);
        // The taps land in the same moment on every view found, and the check at the end makes
        // sure that they opened one dialog.
        _game.TapTogether([.. _game.FindAll<SoloChallengeCarouselView>().Select(card => TouchedGame.MiddleOf(card.SceneObject))]);
        _game.WaitUntil(() => _game.Top is SoloChallengeDialog, 20, "The challenge does not open");
        _game.Run(1);
        Assert.Single(_game.FindAll<SoloChallengeDialog>());
    }
}
