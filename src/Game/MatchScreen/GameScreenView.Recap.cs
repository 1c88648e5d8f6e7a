/*
 * Replays a turn of the opponent on the board. RecapOpponentsTurn gets the turn from
 * GetTurnToRecap and walks its boards; RecapRow fills each row and adds a delayed task per die and
 * per combination to a shared list, so a board plays by staggered waits and is done when
 * Task.WhenAll is. The points then go to AnimateScoreIndicator, or are dropped after a bust. The
 * match and the scene objects can go away during a wait, so they are checked again afterwards.
 */
using Studio.Engine;

namespace Studio.Game;

// The opponent's turn, played again die by die.
public sealed partial class GameScreenView
{
    private const int DiceDelay = 100;
    private const int RowDelay = 500;

    private async Task RecapOpponentsTurn()
    {
        if (_matchHandler!.GameMatch.Conceded || GetTurnToRecap() is not { } turn)
        {
            await TellWhoLeft();
            return;
        }

        var side = MatchScoreboard.GetCurrentRoundScoreItem().OpponentInfo;
        if (turn.Score == 0)
        {
            side.ShowZomper();
            await ShowOpponentsZomper();
            if (turn.Boards.Count == 0)
            {
                return;
            }
        }

        int roundScore = 0;
        for (int i = 0; i < turn.Boards.Count && !IsDestroyed && _matchHandler is not null; i++)
        {
            if (i > 0)
            {
                await PlayBonusRollOverlayText();
            }

            ClearBoard();
            // These markers are made outside the pool that ClearBoard empties, so each pass has to
            // see to their removal: below after a bust, otherwise in AnimateScoreIndicator.
            var items = new List<GameboardScoreItem>();
            int boardScore = 0;
            var moves = new List<Task>();
            for (int r = 0; r < turn.Boards[i].Rows.Count; r++)
            {
                boardScore += RecapRow(GameBoardRows[r], turn.Boards[i].Rows[r].Dice, r * RowDelay, items, moves);
            }

            await Task.WhenAll(moves);
            if (turn.Score == 0)
            {
                // What lay on the table before a bust is seen, but counts for nothing.
                items.ForEach(item => item.Live()?.SceneObject.Destroy());
                continue;
            }

            // The running total and the board's points are passed on separately: boards of 300 and
            // 500 give 300 and 300, then 800 and 500.
            roundScore += boardScore;
            await AnimateScoreIndicator(items, side, roundScore, boardScore);
        }

        await App.Waits.Milliseconds(1000);
        if (_matchHandler is not null)
        {
            ClearBoard();
        }
    }

    /// <summary>Whoever gave up or stayed away played no turn that could be shown. The other would not know why the match is won.</summary>
    private async Task TellWhoLeft()
    {
        var match = _matchHandler!.GameMatch;
        // If nobody conceded, or the player did, nothing is shown and the caller goes on at once.
        if (match.Conceded && match.ConcededBy != GameState.Player.Id)
        {
            string key = match.TimedOut ? "match_desc_opponent_timed_out" : "match_desc_opponent_conceded";
            ShowMessage(Loc.alize(key, "name", match.OpponentDisplayName), AboveTrayMessage);
            await App.Waits.Seconds(2);
        }
    }

    private MatchGameStateTurn? GetTurnToRecap()
    {
        var game = _matchHandler!.GameState;
        // Without the experiment, the last round that both have played counts. If there is none,
        // the default tuple gives a null turn, which sends the caller to TellWhoLeft.
        return GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) >= 1
            ? game.GetPlayersLastTurn(_matchHandler.GameMatch.OpponentId, 0)
            : game.GetTurnsByRound().LastOrDefault(round => round is { playerTurn: not null, opponentTurn: not null }).opponentTurn;
    }

    private int RecapRow(GameBoardRow row, IReadOnlyList<int> dice, int delay, List<GameboardScoreItem> items, List<Task> moves)
    {
        SetupBoardRow(row, dice, isPlayer: false, clickable: false);
        for (int d = 0; d < dice.Count; d++)
        {
            moves.Add(RecapDiceAnim(row.GameDiceInstances[d], delay + d * DiceDelay));
        }

        var scores = Zomper.GetScoresForDice(dice, out _);
        // Both sequences are ordered by first die, and OrderBy keeps ties in place, so each marker
        // meets its own score.
        foreach (var (item, score) in PlaceScoreIndicators(scores, dice, row, isOpponent: true).Zip(scores.OrderBy(s => s.Dice[0])))
        {
            // A combination is told when its last die has come down.
            delay += DiceDelay * (score.Dice.Count - 1);
            // In the first row, a combination of three and then a single die fade in after 200 and
            // 300 ms.
            moves.Add(FadeScoreIndicator(item, delay));
            delay += DiceDelay;
            items.Add(item);
        }

        return Zomper.GetTotalScore(scores);
    }

    private async Task RecapDiceAnim(GameDice die, int delay)
    {
        // Runs before the first wait, so the die is hidden as soon as its row is set up.
        die.InnerContainer.Alpha = 0;
        await App.Waits.Milliseconds(delay);
        await (die.Live()?.PlayRecapAnim() ?? Task.CompletedTask);
    }

    private async Task FadeScoreIndicator(GameboardScoreItem item, int delay)
    {
        item.Container.Alpha = 0;
        await App.Waits.Milliseconds(delay);
        await (item.Live()?.Container.FadeTo(1, 0.3f).Ended ?? Task.CompletedTask);
    }
}
