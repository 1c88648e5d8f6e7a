/*
 * Plays the last two levels of a duel journey with taps: a lost duel, the purchase of new lives, a
 * won duel and the boss. ChooseBots sets the strength of the rivals before a duel begins, which
 * decides who wins. PlayDuel plays it and stops at the end panel, where the test checks the
 * journey and taps the button that leads on. At the end, the game is killed and started again to
 * see what has been kept.
 */
namespace Studio.Game.Tests;

/// <summary>The end of a duel journey, with every roll and button tapped.</summary>
public sealed class DuelJourneyByTapsTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public DuelJourneyByTapsTest()
    {
        // The calendar is set before the game is created, so the game starts on a day when a
        // journey is running.
        _time.GoTo(DayOfWeek.Thursday);
        _game = new StartedGame(time: _time);
    }

    private static DuelJourneyManager Journey => ServiceLocator.DuelJourney;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_loses_the_last_life_buys_new_ones_and_beats_the_boss()
    {
        _game.StartAtHome(matches: 60);
        // A fixed seed, so that chance doesn't change the outcome from run to run.
        _game.Game.Random = new Random(5);
        _game.WaitUntil(() => DuelJourneyManager.Running is not null, 20, "There is no journey");
        var timed = DuelJourneyManager.Running!;
        int levels = Journey.GetLevels(timed).Count;
        _game.Do(() =>
        {
            GameState.Player.LifetimeSpendCents = 99;
            // Two duels are left, the second one against the boss. With 8 levels, the progress
            // starts at 6 and a win makes it 7. With one life left, the first defeat already ends
            // the attempt.
            GameState.Player.DuelJourneyLocalState = new() { EventId = timed.UniqueId, Progress = levels - 2, LivesLeft = 1, LivesTotal = 3, ConfigIndex = -1 };
        });
        _game.OpenEvent<DuelJourneyView>(DuelJourneyFeature.Card, () => _game.FindAll<DuelJourneyCarouselView>()[0].SceneObject);

        // A single dialog explains everything, and its button starts the duel.
        ChooseBots(strength: 3000);
        _game.Tap("FightButton");
        PlayDuel();
        // The defeat takes the last life but none of the progress.
        Assert.Equal((DuelJourneyPhase.OutOfLives, levels - 2), (Journey.Phase, Journey.State.Progress));
        int gems = Gems;
        // The price is read before paying, so the check doesn't depend on what further lives would
        // cost afterwards.
        int cost = Journey.ReviveCost;
        // The rivals have to be weak before the lives are bought, because there is no pause before
        // the next duel in which to change them.
        ChooseBots(strength: 100);
        _game.Tap("NextButton");
        _game.Tap("GemsButton");
        _game.WaitUntil(() => Journey.State.LivesLeft == 3, 20, "There are no new lives");
        Assert.Equal(gems - cost, Gems);

        // Buying new lives starts the next duel immediately, and winning it leads to the boss.
        PlayDuel();
        Assert.Equal((DuelJourneyPhase.Ready, levels - 1, 3), (Journey.Phase, Journey.State.Progress, Journey.State.LivesLeft));
        _game.Tap("NextButton");
        PlayDuel();
        Assert.Equal(DuelJourneyPhase.Won, Journey.Phase);
        _game.Tap("ClaimButton");
        _game.TakeRewards(() => _game.Top is DuelJourneyBossDefeatedDialog);

        // The game is killed at this moment, so the defeated boss is celebrated on the home screen.
        _game.Kill();
        _game.Start();
        _game.Meet<DuelJourneyBossDefeatedDialog>();
        _game.Run(1);
        _game.Tap("CollectionButton");
        _game.WaitUntil(() => _game.Top is DuelJourneyBossStatsDialog, 20, "The collection does not open");
        Assert.Equal("beaten", _game.FindAll<DuelJourneyBossCell>().Single(cell => cell.NameLabel.Text == DuelJourneyManager.GetBoss(timed).Name).Look.State);
        // The prize was collected before the game was killed, so the journey must not offer it
        // again.
        Assert.Equal(DuelJourneyPhase.Claimed, Journey.Phase);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Sets every level of the running journey to the same strength, including the boss. Levels can
    /// share a difficulty, so each one is passed only once.
    /// </summary>
    private void ChooseBots(int strength) => _game.ChooseBots(Journey.GetLevels(DuelJourneyManager.Running!).Select(level => level.DifficultyEtid).Distinct(), strength);

    /// <summary>Plays the duel that is opening, and collects the rewards.</summary>
    private void PlayDuel()
    {
        // A match alone isn't enough. The end of the previous duel may still be showing, and taps
        // count only once the screen is shown and accepts input.
        _game.WaitUntil(() => Journey.HasMatch && _game.Screen is { MatchEndSequence.IsShowing: false, State: ScreenState.Shown, Scene.InputEnabled: true }, 20, "The duel does not begin");
        new TablePlayer(_game).PlayToTheEnd(DuelJourneyManager.MatchId);
        _game.TakeRewards(() => _game.FindAll<DuelJourneyEndPanel>().Count > 0);
    }
}
