/*
 * Checks how dice become points: the split of a throw into scoring combinations, the count of
 * super scores, the score of a turn in progress and the refill of video undos. The app or player
 * game created first in each test sets up the services that the scoring uses, even where the
 * variable is never read.
 */
namespace Studio.Game.Tests;

public class ScoringTest
{
    /// <summary>
    /// The expected text lists type, dice and score of each combination, then "+ rest" if dice are
    /// left over. In 555122 the two 2s are the rest. 111155 counts as one FourKindPair for 1500,
    /// though 1111 with other dice scores 2000. Zeros are neither scored nor counted as rest, as
    /// 001 shows.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("152346", "Straight 123456 1500")]
    [InlineData("111111", "SixKind 111111 4000")]
    [InlineData("222222", "SixKind 222222 3000")]
    [InlineData("111115", "FiveKind 11111 3000, Single 5 50")]
    [InlineData("333331", "FiveKind 33333 2000, Single 1 100")]
    [InlineData("111123", "FourKind 1111 2000 + rest")]
    [InlineData("111155", "FourKindPair 111155 1500")]
    [InlineData("666611", "FourKindPair 116666 1500")]
    [InlineData("222333", "PairTriple 222333 2500")]
    [InlineData("112233", "ThreePair 112233 1500")]
    [InlineData("222155", "Triple 222 200, Single 1 100, Single 5 50, Single 5 50")]
    [InlineData("555122", "Triple 555 500, Single 1 100 + rest")]
    [InlineData("234663", " + rest")]
    [InlineData("11225", "Single 1 100, Single 1 100, Single 5 50 + rest")]
    [InlineData("12345", "Single 1 100, Single 5 50 + rest")]
    [InlineData("001", "Single 1 100")]
    public void Dice_are_scored_by_their_combinations(string dice, string expected)
    {
        using var app = new GameApp();
        var scores = ServiceLocator.Zomper.GetScoresForDice(dice.Select(d => d - '0'), out bool hasRest);
        Assert.Equal(
            expected, string.Join(", ", scores.Select(s => $"{s.Type} {string.Concat(s.Dice)} {s.Score}")) + (hasRest ? " + rest" : ""));
    }

    [Fact]
    public void Super_scores_are_counted_by_type()
    {
        using var app = new GameApp();
        // Only one entry comes back for two rows, so the ordinary combinations in them must not
        // add entries.
        Assert.Equal(
            new Dictionary<int, int> { [8] = 1 }, ZomperGameManager.GetSuperScoreTypeCounts([Board([1, 1, 1, 1, 5, 5], [2, 2, 2, 1])]));
    }

    [Fact]
    public void The_turn_score_adds_the_kept_rows_and_the_selected_dice()
    {
        using var app = new GameApp();
        var turn = new PlayerTurnState { Boards = { Board() } };
        Assert.Equal((0, 0, 0), (turn.ActiveBoardRowIndex, turn.GetRollCount(), turn.GetActiveTurnScore(null)));
        Assert.Equal(1050, turn.GetActiveTurnScore([1, 1, 1, 5]));
        // The 2 and the 3 score nothing but don't spoil the selection; only the 5 counts.
        Assert.Equal(50, turn.GetActiveTurnScore([2, 3, 5]));

        // The kept rows bring 100 + 500 and the selected 1 another 100, so 700. Rolls are counted
        // over both boards, while the row index refers to the new, empty board.
        turn.Boards[0] = Board([1], [5, 5, 5]);
        turn.Boards.Add(Board());
        Assert.Equal((0, 2, 700), (turn.ActiveBoardRowIndex, turn.GetRollCount(), turn.GetActiveTurnScore([1])));
    }

    [Fact]
    public void Video_undos_refill_after_their_reset_time()
    {
        using var game = new PlayerGame();
        // Without `create`, a full state is returned but not stored, so the player's property
        // stays null.
        Assert.Equal(3, game.Player.GetZomperUndoState(create: false).GetRvsLeft());
        Assert.Null(game.Player.ZomperUndoState);

        var state = game.Player.GetZomperUndoState(create: true);
        state.RvsLeft = 2;
        // The reset time is exactly now, which doesn't refill yet; one second later it does.
        state.RvsResetAt = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(game.Now);
        Assert.Equal(2, state.GetRvsLeft());
        game.Wait(TimeSpan.FromSeconds(1));
        Assert.Equal(3, state.GetRvsLeft());
    }

    private static RoundBoardState Board(params int[][] rows) =>
        new() { Rows = { rows.Select(r => new RoundBoardRowState { Dice = { r } }) } };
}
