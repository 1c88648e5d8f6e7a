namespace Studio.Game;

/// <summary>What a scoreboard lists: each round with both sides' turns, which round is on, and the totals so far.</summary>
public sealed record ScoreboardRounds(IReadOnlyList<ScoreboardRounds.Row> Rows, int Current, int PlayerTotal, int OpponentTotal)
{
    /// <summary>How many rounds to come are listed.</summary>
    private const int Upcoming = 4;

    /// <summary>What the player may know of a match by now.</summary>
    /// <param name="match">The match, which has started.</param>
    /// <inheritdoc cref="Classic"/>
    public static ScoreboardRounds Of(Match match, bool isRecap) =>
        MatchKind.Of(match) is SoloMatch solo ? Alone(match.DeserializedGameState!, solo.GetTurnLimit(match))
        : GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) > 0 ? TurnOrder(match.DeserializedGameState!, isRecap)
        : Classic(match.DeserializedGameState!, isRecap);

    /// <summary>The player begins each round.</summary>
    /// <param name="isRecap">The opponent's last turn is about to be shown: it does not count yet.</param>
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

    /// <summary>Either side may begin.</summary>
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

    /// <summary>The player is alone.</summary>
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

    /// <summary>The turns that show in a round. A side without one in the current round is still to come.</summary>
    public readonly record struct Row(MatchGameStateTurn? Player, MatchGameStateTurn? Opponent);
}
