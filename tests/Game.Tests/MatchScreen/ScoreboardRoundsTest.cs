/*
 * Checks how ScoreboardRounds arranges the turns of a match in rows, for the classic, turn order
 * and solo scoreboards. Play turns a short text into a match state, and AssertShown turns the
 * resulting rows back into text and compares them together with the totals. In a recap the
 * opponent's latest turn is held back from both the rows and the totals.
 */
namespace Studio.Game.Tests;

public sealed class ScoreboardRoundsTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// In <paramref name="turns"/>, the opponent's turns start with an "o". In <paramref name="rows"/>, a dash is a turn that hasn't been played or
    /// shown yet.
    /// </summary>
    [Theory]
    [InlineData("", false, "-/-", 0, 0)]
    [InlineData("350", false, "350/-", 350, 0)]
    [InlineData("350 o200", false, "350/200 -/-", 350, 200)]
    [InlineData("350 o200", true, "350/-", 350, 0)]
    [InlineData("0 o200 100 o0", false, "0/200 100/0 -/-", 100, 200)]
    [InlineData("0 o200 100 o0", true, "0/200 100/-", 100, 200)]
    public void Rounds_on_the_classic_scoreboard_start_with_the_player(string turns, bool isRecap, string rows, int mine, int theirs) =>
        AssertShown(ScoreboardRounds.Classic(Play(turns), isRecap), rows, mine, theirs);

    /// <summary>
    /// An opponent who begins leaves the player's half of the first row open: "o300" gives "-/300",
    /// and "o300 200" completes that row and starts the next.
    /// </summary>
    [Theory]
    [InlineData("", false, "-/-", 0, 0)]
    [InlineData("o300", false, "-/300", 0, 300)]
    [InlineData("o300", true, "-/-", 0, 0)]
    [InlineData("o300 200", false, "200/300 -/-", 200, 300)]
    [InlineData("o300 200 o100", true, "200/300 -/-", 200, 300)]
    [InlineData("200 o300", true, "200/-", 200, 0)]
    public void Rounds_on_the_turn_order_scoreboard_can_start_with_either_side(string turns, bool isRecap, string rows, int mine, int theirs) =>
        AssertShown(ScoreboardRounds.TurnOrder(Play(turns), isRecap), rows, mine, theirs);

    [Fact]
    public void The_scoreboard_of_a_solo_match_shows_all_rounds_from_the_start()
    {
        // After 3 of 10 rounds the current index is 3, the round to be played. When both of 2
        // rounds are played it stays at 1, the last row.
        var rounds = ScoreboardRounds.Alone(Play("100 0 50"), maxRounds: 10);
        Assert.Equal((10, 3, 150), (rounds.Rows.Count, rounds.Current, rounds.PlayerTotal));
        Assert.Equal(1, ScoreboardRounds.Alone(Play("100 50"), maxRounds: 2).Current);
    }

    private static MatchGameState Play(string turns)
    {
        var state = new MatchGameState();
        state.AddPlayer(GameState.Player.Id);
        state.AddPlayer(-7);
        // An empty text yields no turns at all. Without the option it would yield one empty entry,
        // which can't be parsed.
        foreach (string turn in turns.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // "o200" becomes a score of 200 submitted for the bot.
            state.SubmitTurn(int.Parse(turn.TrimStart('o')), botSubmit: turn[0] == 'o', []);
        }

        return state;
    }

    private static void AssertShown(ScoreboardRounds rounds, string rows, int mine, int theirs)
    {
        Assert.Equal(rows, string.Join(' ', rounds.Rows.Take(rounds.Current + 1).Select(row => $"{Score(row.Player)}/{Score(row.Opponent)}")));
        Assert.Equal((mine, theirs), (rounds.PlayerTotal, rounds.OpponentTotal));
        // Rows after the current round must exist as blanks, so a score that lands too far down is
        // noticed.
        Assert.All(rounds.Rows.Skip(rounds.Current + 1), row => Assert.Equal(default, row));

        static string Score(MatchGameStateTurn? turn) => turn is null ? "-" : $"{turn.Score}";
    }
}
