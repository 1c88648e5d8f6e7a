namespace Studio.Game;

/// <summary>Adds a finished word to the statistics of its board and of all boards.</summary>
public sealed partial class LetrixLogBoardStatsCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<LetrixLogBoardStatsCommand>();

    public static PlayerCommand Create(int gameBoardEtid, bool completed, int numGuesses, int playTimeSeconds) =>
        new() { LetrixLogBoardStats = new() { GameBoardEtid = gameBoardEtid, Completed = completed, NumGuesses = numGuesses, PlayTimeSeconds = playTimeSeconds } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing LogBoardStats command.");
        if (!player.LetrixBoardStates.TryGetValue(GameBoardEtid, out var board))
        {
            return PlayerCommandResult.Error($"No board state for {LetrixCommands.GetName(player, GameBoardEtid)}");
        }

        if (Completed && NumGuesses < 1)
        {
            return PlayerCommandResult.Error("The board is completed, but has no guesses");
        }

        // The streak of days is counted for all boards together.
        int? days = LetrixManager.IsStreakOn(player, now) ? player.LetrixStreakState?.CurrentStreak : null;
        LogStats(board.BoardStats ??= new(), streak: null);
        LogStats(player.LetrixGlobalBoardStats ??= new(), days);
        return PlayerCommandResult.OK();
    }

    /// <param name="streak">Null to count the words found in a row.</param>
    private void LogStats(LetrixBoardStats stats, int? streak)
    {
        stats.WordsPlayed++;
        if (!Completed)
        {
            stats.WinStreak = streak ?? 0;
            return;
        }

        stats.WordsCompleted++;
        stats.WinStreak = streak ?? stats.WinStreak + 1;
        stats.WinStreakBest = Math.Max(stats.WinStreak, stats.WinStreakBest);
        while (stats.CompletedGuessCounts.Count < NumGuesses)
        {
            stats.CompletedGuessCounts.Add(0);
        }

        stats.CompletedGuessCounts[NumGuesses - 1]++;

        // Words that weren't found are included with the average of the others.
        stats.PlayTimeAvg = (int)((PlayTimeSeconds + ((long)stats.PlayTimeAvg * (stats.WordsPlayed - 1))) / stats.WordsPlayed);
        stats.PlayTimeBest = stats.WordsCompleted == 1 ? PlayTimeSeconds : Math.Min(PlayTimeSeconds, stats.PlayTimeBest);
    }
}
