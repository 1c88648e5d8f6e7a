/*
 * Plays the solo challenge from the home screen to the claimed prize, trying again after each loss
 * until a match is won. Begin prepares the player and the objective, Open reaches the dialog, and
 * TablePlayer then takes the turns with moves that SoloPlayer chooses. A lost match must leave the
 * gems alone, and the won one must add the configured reward.
 */
namespace Studio.Game.Tests;

/// <summary>A player's way through the solo challenge, in the whole game with its services.</summary>
public sealed class SoloChallengeRoadTest : IDisposable
{
    private const string Id = SoloChallengeManager.MatchId;

    private readonly StartedGame _game = new();

    /// <summary>
    /// Read anew on each access, because Begin replaces the whole state object.
    /// </summary>
    private static SoloChallengeState State => GameState.Player.SoloChallengeState;

    private static int Gems => GameState.Player.GetCoins(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    [InlineData(10)]
    public void A_player_meets_a_goal_by_taps_and_takes_the_prize_once(int objective)
    {
        Begin(objective);
        int gems = Gems;
        Open();

        // Two taps in one frame begin one match.
        _game.Tap(_game.Find("Play")!, fingers: 2);
        _game.WaitForTable();
        Assert.Equal(1, State.AttemptsToday);

        var goal = SoloChallengeManager.Objective!;
        // The last argument is the number of turns left: a limit of 10 with 3 turns played would
        // give 7. The match is looked up by Id on each call, so the same player keeps working
        // after another try begins.
        var player = new TablePlayer(_game)
        {
            Choose = turn => SoloPlayer.Choose(
                turn, goal, GameState.Player.LocalMatches[Id].GameState.MyPlayer!.Score, goal.TurnLimit - GameState.Player.LocalMatches[Id].GameState.Turns.Count),
        };
        // Counts on across tries, so a run is repeatable while a new try does not repeat the
        // random numbers of the lost one.
        int seed = 0;
        while (true)
        {
            // Stops after 3000 steps, and the type check below then fails instead of the test
            // running forever.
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
            // Ends a losing series: a twelfth loss still leads to another try, a thirteenth fails
            // here.
            Assert.InRange(State.AttemptsToday, 1, 12);
            int tries = State.AttemptsToday;
            _game.Tap("Again");
            _game.WaitUntil(() => State.AttemptsToday == tries + 1 && _game.Top is null, 20, "There is no other try");
            _game.WaitForTable();
        }

        _game.Tap("Claim");
        _game.Run(1);
        _game.GoHome();
        Assert.Equal(gems + SoloChallengeManager.Tuning!.RewardGems, Gems);
        Assert.True(SoloChallengeManager.IsCompletedToday);
        Assert.Empty(_game.Errors);
    }

    private void Begin(int objective)
    {
        _game.StartFirstMatch();
        _game.Do(() =>
        {
            var player = GameState.Player;
            (player.PlayerStats ??= new()).GamesPlayed = 24;
            player.Flags[MatchTutorials.MainFlag] = player.Flags[MatchTutorials.ReRollFlag] = -1;
            player.SoloChallengeState = new() { CurrentObjectiveId = objective, DailyCycleDayIndex = SoloChallengeManager.Today };
        });
        _game.GoHome();
    }

    /// <summary>From the row among the matches.</summary>
    private void Open()
    {
        _game.WaitUntil(() => _game.FindAll<SoloChallengeCarouselView>().Any(), 20, "There is no challenge");
        _game.Tap(_game.FindAll<SoloChallengeCarouselView>()[^1].SceneObject);
        _game.WaitUntil(() => _game.Top is SoloChallengeDialog, 20, "The challenge does not open");
        _game.Run(1);
    }
}
