namespace Studio.Game;

/// <summary>Finishes a word and updates the streak of daily words.</summary>
public sealed partial class LetrixBoardFinishedCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixBoardFinishedCommand>();

    /// <param name="isQuest">True if the word is a step of a quest instead of a daily word.</param>
    public static PlayerCommand Create(int gameBoardEtid, int key, bool correctWord, bool isQuest = false) =>
        new() { LetrixBoardFinished = new() { GameBoardEtid = gameBoardEtid, Key = key, Correct = correctWord, IsQuest = isQuest } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing BoardFinished command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            if (LetrixManager.GetTuning(player) is null)
            {
                return "no feature component";
            }

            if (player.GetEntityTemplateById(GameBoardEtid)?.Components?.LetrixGameBoard is not { } board)
            {
                return $"{GameBoardEtid} is not a game board";
            }

            word.Finished = true;
            word.FinishedCorrectly = Correct;
            word.StopTiming(now);
            if (board.Random is null && LetrixManager.IsStreakOn(player, now))
            {
                MoveStreak(player, now);
            }

            if (!IsQuest)
            {
                player.CountDeed(AchievementScoreActionType.CompleteWordOfTheDay, [new(AchievementScoreRequirementType.AttemptsUsed, word.Guesses.Count)]);
            }

            return null;
        }, "No board state for {0}", "No board word state for {0} key {1}");
    }

    private void MoveStreak(Player player, DateTime now)
    {
        // Continues a streak that was counted only on this board.
        var streak = player.LetrixStreakState ??=
            new() { CurrentStreak = player.LetrixBoardStates[GameBoardEtid].BoardStats?.WinStreak ?? 0 };
        if (Correct)
        {
            streak.CurrentStreak += ServiceLocator.LetrixManager.IsFoundInOtherLanguage(GameBoardEtid, Key) ? 0 : 1;
            streak.StreakExpiresAfter = LetrixCommands.GetStreakEnd(now);
        }
        else
        {
            // A second loss doesn't remove a streak that can still be bought back.
            streak.PrevStreak = Math.Max(streak.PrevStreak, streak.CurrentStreak);
            streak.CurrentStreak = 0;
        }
    }
}
