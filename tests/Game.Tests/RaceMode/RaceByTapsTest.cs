/*
 * Drives the race from its card on the home screen to the prize, with simulated taps, matches and
 * restarts in one StartedGame. The constructor starts the first match and returns home, where each
 * test begins. A race goes from NotStarted to Active and ends as OverWon or OverLost; claiming a
 * won one pays and raises the tier. Begin starts a round directly and records its result, while
 * OpenCard goes through the card as a player would. PassHours moves the game clock, on which the
 * rivals' progress depends.
 */
using static Studio.Game.RaceModeState;

namespace Studio.Game.Tests;

/// <summary>A player's race, in the whole game with its services.</summary>
public sealed class RaceByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    /// <summary>The results of all rounds, as reported to analytics.</summary>
    private readonly List<object?> _finished = [];

    public RaceByTapsTest()
    {
        _game.StartFirstMatch();
        // The fixed seed makes draws from Random repeat between runs.
        _game.Game.Random = new Random(1);
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 50);
        _game.GoHome();
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    /// <summary>
    /// Fetched anew on each use, so it gives the reloaded state after KillAndRestart.
    /// </summary>
    private static RaceModeState Race => RaceModeManager.GetState();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_race_announcement_opens_the_tutorial()
    {
        _game.Do(() => FeatureUnlockedDialog.Display(KnownETs.FeatureRaceMode, ET.Get(KnownETs.FeatureRaceMode)!.Components.Feature.FeatureUnlockedPrompts[0]));
        _game.Run(1);
        _game.Tap("GreatButton");
        _game.WaitUntil(() => _game.Top is RaceModeTutorialDialog, 10, "The button leads nowhere");
    }

    [Fact]
    public void A_race_can_be_won_across_restarts_and_pays_once()
    {
        OpenCard();
        Assert.IsType<RaceModeTutorialDialog>(_game.Top);

        // Changes that cost nothing are only saved every ten seconds.
        _game.Run(15);
        _game.KillAndRestart();

        // The rules are only shown once. The prize can be opened to see its contents, and two taps in one frame start one round.
        OpenCard();
        Assert.IsType<RaceModeStartDialog>(_game.Top);
        _game.Tap("RewardButton");
        _game.WaitUntil(() => _game.Top is RaceModeRewardDialog, 10, "Nobody tells what the round pays");
        Assert.Equal("x3", _game.Find<RaceModeRewardDialog>().Items[0].QuantityLabel.Text);
        _game.Tap("GreatButton");
        _game.WaitUntil(() => _game.Top is RaceModeStartDialog, 10, "The prize does not close");
        _game.Run(0.5);
        _game.Tap(_game.Find("JoinButton")!, fingers: 2);
        _game.WaitUntil(() => _game.Top is RaceModeDialog, 10, "The round does not begin");
        Assert.Equal((4, RoundState.Active), (Race.BotIds.Count, Race.GetRoundState()));
        // A copy, to be compared with the list that is loaded after the restart.
        var rivals = Race.BotIds.ToList();
        _game.KillAndRestart();
        Assert.Equal(rivals, Race.BotIds);

        // The button in the dialog leads to a match.
        OpenCard();
        _game.Run(2.5);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.GoHome();

        _game.WinMatch();
        Assert.Equal(1, Race.Score);
        _game.TakeRewards(() => _game.Find("HomeButton") is not null);
        Assert.Equal("1", _game.Find<RaceModeMatchWidget>().ScoreText.Text);
        _game.GoHome();

        // Lost matches don't count.
        _game.FinishMatch(3000, 5100);
        _game.TakeRewards(() => _game.Find("HomeButton") is not null);
        // The win made the scores 0 and 1. The loss adds nothing but moves PrevScore up to 1, so
        // both are equal.
        Assert.Equal((1, 1), (Race.PrevScore, Race.Score));
        _game.GoHome();

        // The game is killed after the race was won, but before the prize is claimed.
        _game.WinMatch();
        Assert.Equal(RoundState.OverWon, Race.GetRoundState());
        _game.KillAndRestart();
        // Read after the restart and before the claim, so that the difference is just this prize.
        int gems = Gems;
        OpenCard();
        _game.Run(1);
        _game.Tap(_game.Find("ClaimButton")!, fingers: 2);
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 10, "Nothing is celebrated");
        _game.KillAndRestart();
        // Two fingers pressed the button, yet 3 gems are added once and the tier goes from 0 to 1.
        // The restart during the celebration shows that the payment was saved by then.
        Assert.Equal((gems + 3, 1, RoundState.NotStarted), (Gems, Race.TierIndex, Race.GetRoundState()));
        OpenCard();
        Assert.IsType<RaceModeStartDialog>(_game.Top);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Winning_the_race_pays_the_prize_and_then_returns_to_the_match_end()
    {
        Begin();
        // One point short of the two that win this round, so a single match decides it.
        _game.Do(() => GameState.Player.RaceModeState.Score = 1);
        _game.WinMatch();
        int gems = Gems;
        _game.TakeRewards(() => _game.Top is RaceModeDialog);
        _game.Run(1);

        // The back key also claims the prize.
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 10, "Nothing is celebrated");
        Assert.Equal(gems + 3, Gems);
        _game.TakeRewards(() => _game.Find("HomeButton") is not null && _game.Top is null);
        Assert.Equal(["OverWon"], _finished);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_player_who_loses_a_race_sees_the_winner_and_can_race_again()
    {
        Begin();
        OpenCard();
        _game.Run(1);
        Assert.Equal("active", _game.Find<RaceModeDialog>().StateSwitch.State);

        // The fastest rival finishes while the dialog is open, so the next win no longer counts.
        PassHours(7);
        _game.WaitUntil(() => _game.Find("AgainButton") is not null, 10, "The race does not end");
        Assert.NotEmpty(_game.Find<RaceModeDialog>().Winner.NameLabel!.Text!);
        _game.Tap("CloseButton");
        _game.WinMatch();
        _game.TakeRewards(() => _game.Find("HomeButton") is not null);
        // The score stays 0, because the round was over before the match was won.
        Assert.Equal((RoundState.OverLost, 0), (Race.GetRoundState(), Race.Score));
        Assert.Empty(_game.FindAll<RaceModeMatchWidget>());
        _game.GoHome();

        OpenCard();
        Assert.Equal("lost", _game.Find<RaceModeStartDialog>().StateSwitch.State);
        _game.Tap("JoinButton");
        _game.WaitUntil(() => _game.Top is RaceModeDialog, 10, "The round does not begin");

        // After another lost round, the next one can be started directly from its result.
        _game.Run(2.5);
        PassHours(7);
        _game.Run(1.5);
        _game.Tap(_game.Find("AgainButton")!, fingers: 2);
        _game.Run(3);

        // The clock goes back a day. The race continues, and can still be won.
        PassHours(-24);
        _game.Tap("CloseButton");
        Assert.Equal(RoundState.Active, Race.GetRoundState());
        _game.WinMatch();
        Assert.Equal(1, Race.Score);
        // The third round is still running, so only two results were reported.
        Assert.Equal(["OverLost", "OverLost"], _finished);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Joining_a_race_that_has_closed_returns_to_the_home_screen()
    {
        _game.Do(() => SetFlagCommand.Create("RaceModeTutorialDialog_Seen", 1).Enqueue().WrapErrors());
        // Open for one hour from now and without a repeat, so the two hours passed below put the
        // clock beyond its end while the start dialog is already open.
        _game.Do(() => ET.Get(KnownETs.FeatureRaceMode)!.Components.RaceMode.Configs[0].Schedule = new()
        {
            StartTime = (long)GameTime.Now.ToUnixTime(),
            Duration = 3600,
        });
        OpenCard();
        PassHours(2);
        _game.Tap("JoinButton");
        _game.Run(1);
        Assert.Null(_game.Top);
        Assert.Equal(RoundState.NotStarted, Race.GetRoundState());
        Assert.Empty(_game.Errors);
    }

    private void Begin()
    {
        _game.Do(() => SetFlagCommand.Create("RaceModeTutorialDialog_Seen", 1).Enqueue().WrapErrors());
        // Subscribed before the round starts. Other actions add an empty list, so only outcomes of
        // finished races are kept.
        _game.Do(() => ServiceLocator.Analytics.Counted += (action, values) => _finished.AddRange(action == StatsAction.race_mode_finished ? [values[StatsProp.outcome]] : []));
        _game.Do(() => ServiceLocator.RaceMode.StartNewRace()).WrapErrors();
        _game.Run(0.5);
    }

    /// <summary>
    /// Nine zeros turn whole seconds into nanoseconds. Hours count from the current game time, so
    /// calls add up: 7, 7 and -24 leave the clock about 10 hours before where it began.
    /// </summary>
    private void PassHours(double hours) =>
        _game.Do(() => ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.AddHours(hours).ToUnixTime()}000000000"));

    /// <summary>
    /// Two fingers tap the card in one frame. The wait accepts any dialog, so call this with none
    /// open and check the type afterwards.
    /// </summary>
    private void OpenCard()
    {
        _game.ShowCard(RaceModeFeature.Card);
        _game.Tap(_game.Find<RaceModeCarouselItem>().SceneObject, fingers: 2);
        _game.WaitUntil(() => _game.Top is not null, 10, "The card opens nothing");
        _game.Run(0.5);
    }
}
