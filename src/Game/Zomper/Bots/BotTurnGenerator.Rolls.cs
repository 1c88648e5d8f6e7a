/*
 * Builds a random turn by trial: it rolls the remaining dice, rejects rolls that don't fit, and
 * keeps the others as rows until the minimum score is reached. All rejections count towards one
 * limit for the whole turn, so a turn returned after giving up can be below the minimum.
 */
namespace Studio.Game;

public static partial class BotTurnGenerator
{
    private const int MaxRejections = 10_000;

    /// <summary>
    /// Rolls until the turn's score is between the two bounds. The bot sets aside every die that scores and never rolls a single die. After too many
    /// failed rolls, it returns the turn as it is.
    /// </summary>
    public static BotTurn GenerateTurn(int minTurnScore, int maxTurnScore, bool canBonusRoll)
    {
        var turn = new BotTurn { boards = [new RoundBoardState()] };
        int left = ZomperGameManager.DiceCount;
        int boardScore = 0;
        int rejections = 0;
        int[] dice = new int[left];
        while (rejections < MaxRejections)
        {
            // The segment shares the array, so it sees the values that are written below.
            var roll = new ArraySegment<int>(dice, 0, left);
            for (int i = 0; i < left; i++)
            {
                dice[i] = GameApp.Current.Random.Next(1, 7);
            }

            var scores = ServiceLocator.Zomper.GetScoresForDice(roll, out bool hasUnscorableDice);
            int score = ServiceLocator.Zomper.GetTotalScore(scores);
            bool isBonus = !hasUnscorableDice;
            // Rejected rolls leave the turn untouched, and the same number of dice is rolled
            // again. A second bonus is refused because the first has already added a board.
            if (score == 0 || turn.turnScore + score > maxTurnScore || (isBonus && (!canBonusRoll || turn.boards.Count > 1)))
            {
                rejections++;
                continue;
            }

            turn.turnScore += score;
            boardScore += score;
            var row = new RoundBoardRowState { Dice = { scores.SelectMany(s => s.Dice).Order() } };
            turn.boards[^1].Rows.Add(row);
            left -= row.Dice.Count;
            if (isBonus)
            {
                // A bonus never ends the turn, even at the minimum score: a new board starts with
                // all dice.
                turn.boards.Add(new RoundBoardState());
            }
            else if (turn.turnScore >= minTurnScore)
            {
                return turn;
            }
            else if (left == 1)
            {
                // Only the current board is undone. If it had scored 300, those 300 are
                // subtracted, while a board finished by a bonus keeps its score.
                turn.turnScore -= boardScore;
                turn.boards[^1].Rows.Clear();
                rejections++;
            }
            else
            {
                // Skips the reset below, so that the next roll uses only the dice that are left.
                continue;
            }

            left = ZomperGameManager.DiceCount;
            boardScore = 0;
        }

        _log.Debug("Bot Turn gave up");
        return turn;
    }
}
