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
    /// Breaks the streak by a lost match. A match can be counted long after its last move, as when it ran out or the opponent won it while the
    /// player was away: wins that came after that move stay. If the loss breaks nothing, as with the second of several, the last broken streak can
    /// still be bought back.
    /// </summary>
    /// <param name="lostOn">When the match was over, in Unix seconds.</param>
    public void BreakWinStreak(long lostOn)
    {
        List<long> kept = [.. StreakWonOn.TakeLast(PlayerStats.CurrentWinStreak).Where(time => time > lostOn)];
        int broken = PlayerStats.CurrentWinStreak - kept.Count;
        PlayerStats.PrevWinStreak = broken > 0 ? broken : PlayerStats.PrevWinStreak;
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
