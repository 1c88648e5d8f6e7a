using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>A finished match and how it was meant to end.</summary>
internal sealed record PlayedMatch(MatchGameState State, MatchEndSummary.Outcome Outcome, bool BotShouldWin)
{
    // What the match screen and a player who knows the game take, in seconds.
    private const double Roll = 5;
    private const double TurnEnd = 3;
    private const double BotRoll = 1.5;

    private const int Goal = 5000;

    public bool IsWon => Outcome == MatchEndSummary.Outcome.Won;

    public int Margin => Math.Abs(State.Players[0].Score - State.Players[1].Score);

    public List<MatchGameStateTurn> MyTurns => [.. State.Turns.Where(t => t.PlayerId == State.Players[0].PlayerId)];

    /// <summary>How far the player was ahead before each turn of the bot, and the points of his turn and of the bot's.</summary>
    public IEnumerable<(int Lead, int Mine, int Theirs)> Answers
    {
        get
        {
            int lead = 0;
            foreach (var round in State.Turns.Chunk(2).Where(round => round.Length == 2))
            {
                lead += round[0].Score;
                yield return (lead, round[0].Score, round[1].Score);
                lead -= round[1].Score;
            }
        }
    }

    /// <summary>How far the player was ahead when only the bot's last turn was left, and what it brought. Null when he was not.</summary>
    public (int Lead, int Theirs)? LastAnswer
    {
        get
        {
            var (lead, _, theirs) = Answers.LastOrDefault();
            return lead > 0 && State.Turns.Count % 2 == 0 && State.Players[0].Score >= Goal ? (lead, theirs) : null;
        }
    }

    /// <summary>A bust has had one roll more than it has rows.</summary>
    public double Minutes => State.Turns.Sum(t =>
    {
        int rolls = t.Boards.Sum(b => b.Rows.Count) + (t.Score == 0 ? 1 : 0);
        return t.PlayerId == State.Players[0].PlayerId ? (rolls * Roll) + TurnEnd : rolls * BotRoll;
    }) / 60;
}
