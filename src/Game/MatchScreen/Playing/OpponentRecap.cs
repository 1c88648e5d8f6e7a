/*
 * Shows the opponent's latest turn on the player's own board, then adds its points to the
 * scoreboard. RecapOpponentsTurn goes through the turn's boards; for each one, RecapRow places the
 * rows at once and collects delayed animations in a shared list, which is awaited as a whole
 * before the points are counted. Delays are passed in milliseconds from the start of the board.
 * TellWhoLeft covers matches that ended because the opponent left.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Replays the opponent's turn, die by die.</summary>
internal sealed class OpponentRecap(MatchVisit visit) : TablePart(visit)
{
    private const int DiceDelay = 100;
    private const int RowDelay = 500;

    public async Task RecapOpponentsTurn()
    {
        if (GetTurnToRecap() is not { } turn)
        {
            return;
        }

        var side = Table.MatchScoreboard.GetCurrentRoundScoreItem().OpponentInfo;
        // A score of zero means a bust. It is announced first, and the dice set aside before it
        // are replayed only if there are any.
        if (turn.Score == 0)
        {
            side.ShowZomper();
            await Visit.Bust.ShowOpponentsZomper();
            if (turn.Boards.Count == 0)
            {
                return;
            }
        }

        int roundScore = 0;
        for (int i = 0; i < turn.Boards.Count; i++)
        {
            if (i > 0)
            {
                await Visit.WhileHere(Table.PlayBonusRollOverlayText());
            }

            Table.ClearBoard();
            var items = new List<GameboardScoreItem>();
            int boardScore = 0;
            var moves = new List<Task>();
            // Rows don't wait for each other; their offsets do the timing, so the third row starts
            // 1000 ms after the first.
            for (int r = 0; r < turn.Boards[i].Rows.Count; r++)
            {
                boardScore += RecapRow(Table.GameBoardRows[r], turn.Boards[i].Rows[r].Dice, r * RowDelay, items, moves);
            }

            await Visit.WhileHere(Task.WhenAll(moves));
            if (turn.Score == 0)
            {
                // After a bust, the dice that were set aside are shown, but don't score.
                items.ForEach(item => item.Live()?.SceneObject.Destroy());
                continue;
            }

            // The scoreboard gets the running total and the board's own points: boards of 500 and
            // 300 give 500, then 800.
            roundScore += boardScore;
            await Visit.WhileHere(Table.AnimateScoreIndicator(items, side, roundScore, boardScore));
        }

        await Visit.Wait(1);
        Table.ClearBoard();
    }

    /// <summary>
    /// Shows that the opponent has given up or has been away too long, because there is no last turn that would explain why the match is over.
    /// </summary>
    public async Task TellWhoLeft()
    {
        var match = Visit.Match;
        if (match.Conceded && match.ConcededBy != GameState.Player.Id)
        {
            string key = match.WasCancelled ? "match_desc_opponent_cancelled" : match.TimedOut ? "match_desc_opponent_timed_out" : "match_desc_opponent_conceded";
            Table.ShowMessage(Loc.alize(key, "name", match.OpponentDisplayName), Table.AboveTrayMessage);
            await Visit.Wait(2);
        }
    }

    private MatchGameStateTurn? GetTurnToRecap()
    {
        var game = Handler.GameState;
        // With the experiment, the opponent's last turn is taken as it is. Without it, only a
        // round that both have played counts, and the result is null if there is none.
        return GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) >= 1
            ? game.GetPlayersLastTurn(Visit.Match.OpponentId, 0)
            : game.GetTurnsByRound().LastOrDefault(round => round is { playerTurn: not null, opponentTurn: not null }).opponentTurn;
    }

    private int RecapRow(GameBoardRow row, IReadOnlyList<int> dice, int delay, List<GameboardScoreItem> items, List<Task> moves)
    {
        Table.SetupBoardRow(row, dice, isPlayer: false, clickable: false);
        for (int d = 0; d < dice.Count; d++)
        {
            moves.Add(RecapDiceAnim(row.GameDiceInstances[d], delay + d * DiceDelay));
        }

        var scores = Zomper.GetScoresForDice(dice, out _);
        // Pairs indicators and scores by position, so both must be in the same order, by a
        // combination's first die. For a row starting at 500 ms with a triple and then a single
        // die, the triple's points appear at 700 ms and the single's at 800 ms, just as dice three
        // and four start.
        foreach (var (item, score) in Table.PlaceScoreIndicators(scores, dice, row, isOpponent: true).Zip(scores.OrderBy(s => s.Dice[0])))
        {
            // A combination's points appear when its last die has landed.
            delay += DiceDelay * (score.Dice.Count - 1);
            moves.Add(FadeScoreIndicator(item, delay));
            delay += DiceDelay;
            items.Add(item);
        }

        return Zomper.GetTotalScore(scores);
    }

    private async Task RecapDiceAnim(GameDice die, int delay)
    {
        // Runs before the first wait, so the die is hidden as soon as its row is set up. If it is
        // destroyed during the delay, the animation is skipped.
        die.InnerContainer.Alpha = 0;
        await Visit.Wait(delay / 1000f);
        await (die.Live()?.PlayRecapAnim() ?? Task.CompletedTask);
    }

    private async Task FadeScoreIndicator(GameboardScoreItem item, int delay)
    {
        item.Container.Alpha = 0;
        await Visit.Wait(delay / 1000f);
        await (item.Live()?.Container.FadeTo(1, 0.3f).Ended ?? Task.CompletedTask);
    }
}
