using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A player's progress through a duel journey, in the whole game with its services.</summary>
public sealed class DuelJourneyRoadTest : IDisposable
{
    private const int Prize = 30;
    private const int Lives = 3;

    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public DuelJourneyRoadTest()
    {
        // A Thursday at noon. The journey runs until Monday.
        _time.GoTo(DayOfWeek.Thursday);
        _game = new StartedGame(time: _time);
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static DuelJourneyManager Journey => ServiceLocator.DuelJourney;

    private static (DuelJourneyPhase Phase, int Progress, int Lives) Stand => (Journey.Phase, Journey.State.Progress, Journey.State.LivesLeft);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_reaches_and_beats_the_boss_and_receives_the_prize_once()
    {
        Begin();
        var timed = Journey.Journey!;
        int levels = Journey.GetLevels(timed).Count;

        // Only the next rival can be tapped, and two taps in one frame start one duel. The game is killed during the duel, and the player resumes it.
        var stops = _game.FindAll<DuelJourneyStop>();
        _game.Tap(stops.Single(stop => stop.LevelLabel.Text == "3").SceneObject);
        _game.Run(1);
        Assert.Equal((DuelJourneyPhase.Ready, 0, Lives), Stand);
        _game.Tap(stops.Single(stop => stop.LevelLabel.Text == "1").SceneObject, fingers: 2);
        _game.WaitForTable();
        Restart();
        Assert.Equal((DuelJourneyPhase.Running, 0, Lives), Stand);

        // Lost duels cost lives. New lives cost gems, and the player keeps the progress.
        _game.Tap("PlayButton");
        Finish(isWon: true, "NextButton");
        Assert.Equal(1, Journey.State.Progress);
        Finish(isWon: false, "NextButton");

        // Leaving a duel also counts as a loss, but the player has to confirm it.
        _game.WaitUntil(IsAtTable, 20, "The duel does not begin");
        _game.Run(4);
        LeaveTable("StayButton");
        Assert.Equal((DuelJourneyPhase.Running, 1, 2), Stand);
        LeaveTable("LeaveButton");
        _game.WaitFor<DuelJourneyView>();
        Assert.Equal((DuelJourneyPhase.Ready, 1, 1), Stand);
        _game.Tap("PlayButton");
        Finish(isWon: false, "NextButton");
        _game.WaitUntil(() => _game.Top is DuelJourneyOutOfLivesDialog, 20, "Nobody offers new lives");
        Restart();
        Assert.Equal((DuelJourneyPhase.OutOfLives, 1, 0), Stand);
        _game.Do(() => GameState.Player.LifetimeSpendCents = 99);
        int gems = Gems;
        int cost = Journey.ReviveCost;
        Assert.True(cost > 0);
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.Top is DuelJourneyOutOfLivesDialog, 20, "Nobody offers new lives");
        _game.Run(1);
        _game.Tap(_game.Find("GemsButton")!, fingers: 2);
        _game.Run(1);
        Assert.Equal(((DuelJourneyPhase.Ready, 1, Lives), gems - cost), (Stand, Gems));

        // The services can't be reached, but duels continue.
        _game.IsOnline = false;
        _game.Tap("PlayButton");
        for (int level = 1; level < levels - 1; level++)
        {
            Finish(isWon: true, "NextButton");
        }

        _game.IsOnline = true;
        Finish(isWon: true, "", isKilled: true);
        Assert.Equal((DuelJourneyPhase.Won, levels, Lives), Stand);

        // The game is killed before the prize is claimed, so it can still be claimed on the trail, once. The boss has been added to the collection.
        Restart();
        Assert.Equal((DuelJourneyPhase.Won, levels, Lives), Stand);
        gems = Gems;
        _game.Tap(_game.Find("PlayButton")!, fingers: 2);
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 20, "There is no chest");
        CloseAll();
        Assert.Equal(gems + Prize, Gems);
        Assert.Equal(1, GameState.Player.DuelJourneyBossCounts[DuelJourneyManager.GetBoss(timed).Id]);
        Restart(opens: false);
        Assert.Equal((DuelJourneyPhase.Claimed, gems + Prize), (Journey.Phase, Gems));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_boss_prompt_on_the_home_screen_starts_a_duel()
    {
        _game.StartAtHome(matches: 42);
        _game.WaitUntil(() => Journey.IsBossWaiting, 20, "There is no boss");
        _game.Do(() => Journey.Call().WrapErrors());
        _game.Tap("FightButton");
        _game.WaitForTable();
        Assert.Equal((DuelJourneyPhase.Running, 0, Lives), Stand);

        // A player who leaves the duel returns to the home screen. The next prompt is a reminder.
        _game.Run(4);
        LeaveTable("LeaveButton");
        _game.GoHome();
        Assert.Equal((DuelJourneyPhase.Ready, 0, Lives - 1), Stand);
        _game.Do(() => Journey.Call().WrapErrors());
        _game.WaitUntil(() => _game.Top is DuelJourneyReminderDialog, 20, "Nobody reminds");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Between_two_journeys_the_trail_can_be_viewed_but_no_duel_can_be_started()
    {
        _time.GoTo(DayOfWeek.Tuesday);
        _game.StartAtHome(matches: 14);
        _game.WaitUntil(() => DuelJourneyManager.Next is not null, 20, "There is no boss to come");
        _game.Tap("EventsTabButton");
        _game.Run(1);
        _game.Tap(_game.Find<DuelJourneyCarouselView>().SceneObject);
        _game.WaitUntil(() => _game.FindAll<DuelJourneyView>().Any(), 20, "The trail does not open");
        _game.Run(1);
        Assert.Equal(DuelJourneyPhase.Over, Journey.Phase);

        // Duels can't be started yet, and the button leads back to the events.
        _game.Tap(_game.FindAll<DuelJourneyStop>().Single(stop => stop.LevelLabel.Text == "1").SceneObject);
        _game.Run(1);
        Assert.Single(_game.FindAll<DuelJourneyView>());
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.FindAll<EventsTabContent>().Any(), 20, "There is no way back");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_boss_beaten_just_before_the_game_was_killed_still_pays_its_prize_months_later()
    {
        Begin();
        var timed = Journey.Journey!;
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.Do(() => Journey.State.Progress = Journey.GetLevels(timed).Count - 1);

        // The game is killed before the player has seen the end of the duel, and isn't started for two months.
        _game.Do(() => SampleGame.PlayTurns(DuelJourneyManager.MatchId, 5200, 4000)).WrapErrors();
        _game.Run(1);
        _game.Kill();
        _time.Ahead += TimeSpan.FromDays(63);
        _game.Start();
        var chest = _game.Meet<ChestOverlayDialog>(found => ((ChestOverlayDialogParameters)found.BaseParameters).ChestType == "gold");
        Assert.Equal(Prize, ((ChestOverlayDialogParameters)chest.BaseParameters).Grants.Single().GrantAmount);
        Assert.Equal(1, GameState.Player.DuelJourneyBossCounts[DuelJourneyManager.GetBoss(timed).Id]);
        _game.GoHome();
        Assert.Equal((DuelJourneyPhase.Ready, 0, Lives), Stand);
        Assert.NotEqual(timed.UniqueId, Journey.Journey!.UniqueId);
        Assert.Empty(_game.Errors);
    }

    private void Begin()
    {
        _game.StartAtHome(matches: 42);
        Open();
    }

    private void Open()
    {
        _game.WaitUntil(() => Journey.Journey is not null, 20, "There is no journey");
        _game.OpenEvent<DuelJourneyView>(DuelJourneyFeature.Card, () => _game.FindAll<DuelJourneyCarouselView>()[0].SceneObject);
        CloseAll();
    }

    private void Restart(bool opens = true)
    {
        _game.KillAndRestart();
        if (opens)
        {
            Open();
        }
    }

    /// <summary>Finishes the duel on the table, collects the rewards, and continues.</summary>
    /// <param name="way">The button that continues; empty to stay at the end of the match.</param>
    /// <param name="isKilled">Kills the game after the last turn, before the duel is counted.</param>
    private void Finish(bool isWon, string way, bool isKilled = false)
    {
        _game.WaitUntil(IsAtTable, 20, "The duel does not begin");
        _game.Leave();
        _game.Do(() => SampleGame.PlayTurns(DuelJourneyManager.MatchId, isWon ? 5200 : 4000, isWon ? 4000 : 5200)).WrapErrors();
        _game.Run(0.5);
        if (isKilled)
        {
            Restart();
        }

        _game.Tap("PlayButton");
        _game.WaitForEnd();
        for (int i = 0; i < 30 && _game.FindAll<DuelJourneyEndPanel>().Count == 0; i++)
        {
            _game.Run(1);
            CloseAll();
            _game.TapAny("CollectButton", "ClimbButton");
        }

        _game.Run(1);
        if (way.Length > 0)
        {
            _game.Tap(way);
        }
    }

    private bool IsAtTable() => Journey.HasMatch && _game.Screen is { MatchEndSequence.IsShowing: false, State: ScreenState.Shown, Scene.InputEnabled: true };

    private void LeaveTable(string answer)
    {
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is DuelJourneyConceedMatchDialog, 20, "Nobody asks");
        _game.Tap(answer);
        _game.Run(1);
    }

    private void CloseAll()
    {
        for (int i = 0; i < 20 && _game.Top is not null; i++)
        {
            _game.PressBack();
            _game.Run(1);
        }
    }
}
