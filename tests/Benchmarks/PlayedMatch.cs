using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>A finished match, and whether the bot was meant to win it.</summary>
internal sealed record PlayedMatch(MatchGameState State, MatchEndSummary.Outcome Outcome, bool BotShouldWin)
{
    // Seconds that the match screen and an experienced player take.
    private const double Roll = 5;
    private const double TurnEnd = 3;
    private const double BotRoll = 1.5;

    private const int Goal = 5000;

    public bool IsWon => Outcome == MatchEndSummary.Outcome.Won;

    public int Margin => Math.Abs(State.Players[0].Score - State.Players[1].Score);

    public List<MatchGameStateTurn> MyTurns => [.. State.Turns.Where(t => t.PlayerId == State.Players[0].PlayerId)];

    /// <summary>For each turn of the bot: the player's lead before it, the points of the player's last turn, and the bot's points.</summary>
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

    /// <summary>The player's lead before the bot's last turn, and the points of that turn. Null if the player wasn't ahead.</summary>
    public (int Lead, int Theirs)? LastAnswer
    {
        get
        {
            var (lead, _, theirs) = Answers.LastOrDefault();
            return lead > 0 && State.Turns.Count % 2 == 0 && State.Players[0].Score >= Goal ? (lead, theirs) : null;
        }
    }

    /// <summary>A bust has one more roll than it has rows.</summary>
    public double Minutes => State.Turns.Sum(t =>
    {
        int rolls = t.Boards.Sum(b => b.Rows.Count) + (t.Score == 0 ? 1 : 0);
        return t.PlayerId == State.Players[0].PlayerId ? (rolls * Roll) + TurnEnd : rolls * BotRoll;
    }) / 60;
}
