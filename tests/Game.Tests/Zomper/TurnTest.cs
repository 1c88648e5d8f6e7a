/*
 * Sends turn commands to one local bot match and checks what they leave in the player record. The
 * constructor creates that match for each test, the small helpers wrap the commands, and `Set`
 * lays out known dice where a random roll would not do. Many tests repeat a command on purpose,
 * since a repeated one must not count twice. The last two tests call the static parts of the
 * end-of-turn command on a PlayerGame with its own tuning.
 */
namespace Studio.Game.Tests;

/// <summary>How the turn commands change the dice, the rows and the counters.</summary>
public sealed class TurnTest : IDisposable
{
    private const string Id = "m";
    private readonly ShippedGame _game = new();

    /// <summary>
    /// Blocks, because a constructor can't await and the tests need the match to exist.
    /// </summary>
    public TurnTest() => ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, Id, 0, 5, "", "", 0, "classic").Wait();

    /// <summary>
    /// Looked up on each access, so an assertion sees what the last command left.
    /// </summary>
    private PlayerTurnState Turn => ServiceLocator.Zomper.GetPlayerTurnState(Id, _game.Player);

    private IEnumerable<string> Rows => Turn.Boards.SelectMany(b => b.Rows).Select(r => string.Concat(r.Dice));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_first_roll_always_scores_and_cannot_be_repeated_within_the_turn()
    {
        // A single random roll could score by luck; fifty make that unlikely.
        for (int i = 0; i < 50; i++)
        {
            SetStatus(PlayerTurnStatus.StartTurn);
            Roll();
            Assert.NotEmpty(ServiceLocator.Zomper.GetScoresForDice(Turn.Dice, out _));

            int[] dice = [.. Turn.Dice];
            // Neither a second roll nor setting StartTurn again may give new dice. Only RoundOver,
            // at the end of the loop, closes the turn so that the next StartTurn allows a fresh
            // roll.
            Roll();
            SetStatus(PlayerTurnStatus.StartTurn);
            Roll();
            Assert.Equal(dice, Turn.Dice);
            SetStatus(PlayerTurnStatus.RoundOver);
        }
    }

    [Fact]
    public void Later_rolls_use_the_remaining_dice_or_all_six_after_a_full_board()
    {
        Set(1, 5, 2, 3, 3, 4);
        Roll(1, 5);
        Assert.Equal((4, "15"), (Turn.Dice.Count, Assert.Single(Rows)));

        Set(1, 1, 1, 5);
        // With the row 15 from before, these four complete six kept dice. The full board stays, an
        // empty second one is added and six dice are rolled, which must score like a first roll.
        Roll(1, 1, 1, 5);
        Assert.Equal((6, 2, 0), (Turn.Dice.Count, Turn.Boards.Count, Turn.ActiveBoardRowIndex));
        Assert.NotEmpty(ServiceLocator.Zomper.GetScoresForDice(Turn.Dice, out _));
    }

    [Fact]
    public void A_repeated_roll_cannot_take_the_same_dice_twice()
    {
        Set(1, 1, 1, 1, 5, 2);
        Roll(1, 1, 1, 1);
        // Only two dice are left, so four ones can't be taken again. The next two calls, a first
        // roll in mid-turn and a later roll without a selection, must change nothing either.
        Roll(1, 1, 1, 1);
        Roll();
        MatchPlayerTurnRollCommand.Create(Id, isFirstRoll: false, []).Enqueue();
        Assert.Equal((2, "1111"), (Turn.Dice.Count, Assert.Single(Rows)));
    }

    [Fact]
    public void A_repeated_undo_reverts_only_the_last_roll()
    {
        Set(1, 5, 2, 3, 3, 4);
        Roll(1);
        // Takes a die other than 1, so that its row can't be mistaken for the first row, "1".
        Roll(Turn.Dice.Where(d => d != 1).Take(1).ToArray());
        // Read before the undo: these are the dice that lay on the table before the last roll.
        int[] last = [.. Turn.LastDice];
        Undo();
        Undo();
        Assert.Equal(last, Turn.Dice);
        Assert.Equal(("1", 1), (Assert.Single(Rows), Turn.UndoCount));
    }

    [Fact]
    public async Task A_reroll_always_changes_the_selected_dice_and_can_be_undone()
    {
        for (int i = 0; i < 50; i++)
        {
            Set(5, 2, 3, 3, 4, 6);
            // Takes positions, not faces: 0 and 1 are the dice 5 and 2. Neither new die may show
            // one of these faces, and the other four keep their order.
            var result = await MatchPlayerTurnReRollPowerUpCommand.Create(Id, [0, 1], isReRollTutorial: false).Enqueue();
            Assert.Equal(Turn.Dice.Take(2), result.MatchPlayerTurnRerollPowerUpResult.NewDice);
            Assert.DoesNotContain(Turn.Dice.Take(2), d => d is 5 or 2);
            Assert.Equal([3, 3, 4, 6], Turn.Dice.Skip(2));
        }

        Undo();
        Assert.Equal([5, 2, 3, 3, 4, 6], Turn.Dice);
    }

    [Fact]
    public void A_turn_counts_once_and_the_best_score_expires_after_a_hundred_turns()
    {
        EndTurn(400);
        // No new turn was started, so this second end is ignored: one turn, one round, average
        // 400.
        MatchPlayerTurnEndCommand.Create(Id, 400, [], []).Enqueue();
        Assert.Equal((1, 1, 400), (_game.Player.TurnsCompleted, _game.Player.PlayerStats.RoundsPlayed, _game.Player.PlayerStats.AverageRoundScore));

        for (int i = 0; i < 100; i++)
        {
            EndTurn(50);
        }

        // The 400 still stands after 100 more turns. The next turn drops it, and the value becomes
        // that turn's 0, not the 50 of the turns between.
        Assert.Equal(400, _game.Player.DailyLeaderboardState.PlayerHistoryBestTurn);
        EndTurn(0);
        Assert.Equal(0, _game.Player.DailyLeaderboardState.PlayerHistoryBestTurn);
    }

    [Fact]
    public void The_ad_turn_counter_resets_daily_and_a_long_break_starts_a_new_session()
    {
        var tuning = new AdTuningComponent { ResetTurnsAtLocalHour = 4, ResetSessionLastTurnSeconds = 600, AltSeconds = { new AdTuningSecondsRequirements { ResetTurns = true } } };
        using var game = new PlayerGame(("e_interstitial", new() { EntityTemplateId = KnownETs.InterstitialAdEtid, Components = new() { AdTuning = tuning } }));
        var state = game.Player.ForcedPresentations[KnownETs.InterstitialAdEtid] = new() { TurnsCounter = 39, SessionSeconds = 5 };
        MatchPlayerTurnEndCommand.AdTuningTurnPlayed(game.Player, game.Now);
        Assert.Equal((40, 0), (state.TurnsCounter, state.SessionSeconds));

        var session = state.SessionTimer;
        // Five minutes are 300 seconds, below the 600 that end a session, so the session timer
        // stays the same.
        game.Wait(TimeSpan.FromMinutes(5));
        MatchPlayerTurnEndCommand.AdTuningTurnPlayed(game.Player, game.Now);
        Assert.Equal((41, session), (state.TurnsCounter, state.SessionTimer));

        // After midnight, the count of the previous day continues until the hour set in the tuning.
        game.Wait(TimeSpan.FromHours(14));
        MatchPlayerTurnEndCommand.AdTuningTurnPlayed(game.Player, game.Now);
        Assert.Equal(42, state.TurnsCounter);
        Assert.NotEqual(session, state.SessionTimer);

        game.Wait(TimeSpan.FromDays(3));
        MatchPlayerTurnEndCommand.AdTuningTurnPlayed(game.Player, game.Now);
        // The daily counter starts again at 1, while the turns since the last forced ad keep
        // adding up over the four calls.
        Assert.Equal((1, 4), (state.TurnsCounter, state.TurnsSinceLastForcedInterstitial));
    }

    [Fact]
    public void The_daily_chest_pays_when_full_and_extra_points_go_into_the_next_one()
    {
        // Each chest pays as many coins as its goal, so the coins won show which chests have paid.
        TurnProgressChestTuning Chest(int goal) => new() { Goal = goal, Grants = { PlayerGame.Grant(PlayerGame.Coins, goal) } };
        using var game = new PlayerGame(("e_chest", new()
        {
            EntityTemplateId = KnownETs.FeatureTurnsProgressChest,
            Components = new() { Feature = new(), TurnProgressChest = new() { Tuning = { Chest(100), Chest(200) } } },
        }));
        int coins = game.Have(PlayerGame.Coins);
        int Play(int score)
        {
            MatchPlayerTurnEndCommand.HandleTurnProgressChest(game.Player, game.Now, score);
            return game.Have(PlayerGame.Coins) - coins;
        }

        // 90 isn't enough; 30 more make 120, which pays 100 and leaves 20. With 170 the second
        // chest stands at 190, and 10 more fill it for another 200. The 500 find no chest left
        // that day.
        Assert.Equal([0, 100, 100, 300, 300], new[] { 90, 30, 170, 10, 500 }.Select(Play));
        game.Wait(TimeSpan.FromDays(1));
        // The next day begins with the first chest at zero: 90 pay nothing, 10 more pay 100.
        // Nothing of the 500 was carried over.
        Assert.Equal([300, 400], new[] { 90, 10 }.Select(Play));
    }

    /// <summary>
    /// The command's task isn't awaited here or in the helpers below; the tests rely on its effect
    /// being there when Enqueue returns.
    /// </summary>
    private void SetStatus(PlayerTurnStatus status) => MatchPlayerTurnSetStatusCommand.Create(Id, status).Enqueue();

    /// <summary>Rolls the dice. An empty selection is the first roll of the turn.</summary>
    private void Roll(params int[] selected) => MatchPlayerTurnRollCommand.Create(Id, selected.Length == 0, selected).Enqueue();

    private void Undo() => MatchPlayerTurnUndoLastRollCommand.Create(Id).Enqueue();

    /// <summary>Sets the dice on the table in the current turn.</summary>
    private void Set(params int[] dice)
    {
        // Marks the turn as under way, so that later rolls are accepted. Boards and rows already
        // kept are left alone, which the test of the full board needs.
        Turn.Status = PlayerTurnStatus.TurnStarted;
        Turn.Dice.Clear();
        Turn.Dice.Add(dice);
    }

    private void EndTurn(int score)
    {
        // A turn that has ended can't be counted again, so each call has to start a new one.
        SetStatus(PlayerTurnStatus.StartTurn);
        MatchPlayerTurnEndCommand.Create(Id, score, [], []).Enqueue();
    }
}
