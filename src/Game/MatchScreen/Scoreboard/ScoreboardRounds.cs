namespace Studio.Game;

/// <summary>The content of a scoreboard: each round with both players' turns, the index of the current round, and the totals.</summary>
public sealed record ScoreboardRounds(IReadOnlyList<ScoreboardRounds.Row> Rows, int Current, int PlayerTotal, int OpponentTotal)
{
    /// <summary>The number of coming rounds that are listed.</summary>
    private const int Upcoming = 4;

    /// <summary>Returns the rounds of a match, without turns that the player may not see yet.</summary>
    /// <param name="match">The match, which must have started.</param>
    /// <inheritdoc cref="Classic"/>
    public static ScoreboardRounds Of(Match match, bool isRecap) =>
        MatchKind.Of(match) is SoloMatch solo ? Alone(match.DeserializedGameState!, solo.GetTurnLimit(match))
        : GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) > 0 ? TurnOrder(match.DeserializedGameState!, isRecap)
        : Classic(match.DeserializedGameState!, isRecap);

    /// <summary>Returns the rounds of a match in which the player begins each round.</summary>
    /// <param name="isRecap">True if the opponent's last turn is about to be shown, so it isn't included yet.</param>
    public static ScoreboardRounds Classic(MatchGameState state, bool isRecap)
    {
        var rounds = state.GetTurnsByRound();
        if (rounds.Count == 0 || (!isRecap && IsComplete(rounds[^1])))
        {
            rounds.Add(default);
        }

        int current = rounds.Count - 1;
        if (isRecap && current > 0 && rounds[^1] is { playerTurn: null, opponentTurn: not null })
        {
            current--;
        }

        return List(rounds, current, (round, i) => new Row(round.playerTurn, i == current ? null : round.opponentTurn));
    }

    /// <summary>Returns the rounds of a match in which either player may begin.</summary>
    /// <inheritdoc cref="Classic"/>
    public static ScoreboardRounds TurnOrder(MatchGameState state, bool isRecap)
    {
        var rounds = state.GetTurnsByRound();
        bool isComplete = rounds.Count == 0 || IsComplete(rounds[^1]);
        if (rounds.Count == 0 || (isComplete && (!isRecap || state.Turns[^1].PlayerId == GameState.Player.Id)))
        {
            rounds.Add(default);
        }

        int current = rounds.Count - 1;
        return List(rounds, current, (round, i) => new Row(round.playerTurn, isRecap && i == current ? null : round.opponentTurn));
    }

    /// <summary>Returns the rounds of a match without an opponent.</summary>
    public static ScoreboardRounds Alone(MatchGameState state, int maxRounds)
    {
        var rounds = state.Turns.Select(turn => new Row(turn, null)).ToList();
        int current = Math.Min(rounds.Count, maxRounds - 1);
        rounds.AddRange(Enumerable.Repeat(default(Row), Math.Max(0, maxRounds - rounds.Count)));
        return new ScoreboardRounds(rounds, current, state.Turns.Sum(turn => turn.Score), 0);
    }

    private static bool IsComplete(MatchGameState.Round round) => round is { playerTurn: not null, opponentTurn: not null };

    private static ScoreboardRounds List(List<MatchGameState.Round> rounds, int current, Func<MatchGameState.Round, int, Row> show)
    {
        var played = rounds.Take(current + 1).Select(show).ToList();
        return new ScoreboardRounds(
            [.. played, .. Enumerable.Repeat(default(Row), Upcoming)],
            current,
            played.Sum(row => row.Player?.Score ?? 0),
            played.Sum(row => row.Opponent?.Score ?? 0));
    }

    /// <summary>The visible turns of a round. A null turn in the current round hasn't been played yet.</summary>
    public readonly record struct Row(MatchGameStateTurn? Player, MatchGameStateTurn? Opponent);
}
