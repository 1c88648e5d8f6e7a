namespace Studio.Game;

// How a streak of won matches grows, breaks, and is bought back.
public sealed partial class Player
{
    /// <summary>Nobody wins more while a match that has run out is not counted yet.</summary>
    private const int RememberedWins = 50;

    /// <param name="time">When the match was over, in Unix seconds.</param>
    internal void ExtendWinStreak(long time)
    {
        PlayerStats.CurrentWinStreak++;
        PlayerStats.HighestWinStreak = Math.Max(PlayerStats.HighestWinStreak, PlayerStats.CurrentWinStreak);
        StreakWonOn.Add(time);
        while (StreakWonOn.Count > Math.Min(PlayerStats.CurrentWinStreak, RememberedWins))
        {
            StreakWonOn.RemoveAt(0);
        }
    }

    /// <summary>
    /// Ends the streak. A match that ran out while the player was away breaks only what had been won until then. Where that is nothing, as with the second of
    /// several, the streak that was lost before stands as it was.
    /// </summary>
    /// <param name="ranOutOn">When its time was up, in Unix seconds; null for a match that was lost at the table.</param>
    public void BreakWinStreak(long? ranOutOn)
    {
        List<long> kept = [.. StreakWonOn.TakeLast(PlayerStats.CurrentWinStreak).Where(time => time > ranOutOn)];
        int broken = PlayerStats.CurrentWinStreak - kept.Count;
        PlayerStats.PrevWinStreak = broken > 0 || ranOutOn is null ? broken : PlayerStats.PrevWinStreak;
        PlayerStats.CurrentWinStreak = kept.Count;
        StreakWonOn.Clear();
        StreakWonOn.Add(kept);
    }

    /// <summary>Restores a streak of wins for coins. Who has it back already pays nothing more.</summary>
    /// <param name="previous">The streak before the restored one, as the record keeps it.</param>
    internal PlayerCommandResult BuyBackWinStreak(int streak, int previous, int cost, DateTime time, GrantContext payment)
    {
        if (PlayerStats is not { } stats)
        {
            return PlayerCommandResult.Error("no streak data");
        }

        if (stats.CurrentWinStreak >= streak)
        {
            return PlayerCommandResult.OK();
        }

        if (cost > 0)
        {
            int balance = GetGems(time);
            if (balance < cost)
            {
                return PlayerCommandResult.Error($"Not enough currency, has: {balance} needs: {cost}");
            }

            GrantResource(KnownETs.Gems, -cost, time, payment);
        }

        (stats.CurrentWinStreak, stats.PrevWinStreak) = (streak, previous);

        // A match that ran out before, and is counted later, takes nothing of what was paid for.
        StreakWonOn.Clear();
        StreakWonOn.Add(Enumerable.Repeat((long)time.ToUnixTime(), Math.Min(streak, RememberedWins)));
        return PlayerCommandResult.OK();
    }
}
