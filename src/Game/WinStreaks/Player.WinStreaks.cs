namespace Studio.Game;

// Extends, breaks and restores win streaks.
public sealed partial class Player
{
    /// <summary>Maximum number of wins whose time is stored. More aren't needed to count an expired match late.</summary>
    private const int RememberedWins = 50;

    /// <param name="time">The end of the match in Unix seconds.</param>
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
    /// Breaks the win streak because of a lost match. The match may be counted long after its last move, for example if it expired or the opponent
    /// won while the player was away. In that case, wins after that move are kept. If the loss breaks nothing, as with the second of several lost
    /// matches, the previously lost streak can still be restored.
    /// </summary>
    /// <param name="lostOn">When the match ended, in Unix seconds.</param>
    public void BreakWinStreak(long lostOn)
    {
        List<long> kept = [.. StreakWonOn.TakeLast(PlayerStats.CurrentWinStreak).Where(time => time > lostOn)];
        int broken = PlayerStats.CurrentWinStreak - kept.Count;
        PlayerStats.PrevWinStreak = broken > 0 ? broken : PlayerStats.PrevWinStreak;
        PlayerStats.CurrentWinStreak = kept.Count;
        StreakWonOn.Clear();
        StreakWonOn.Add(kept);
    }

    /// <summary>Restores a win streak for gems. Costs nothing if the player already has it back.</summary>
    /// <param name="previous">The value to store as the previous streak.</param>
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

        // Dates all wins to now, so that a match that expired earlier, but is counted later, doesn't break the restored streak.
        StreakWonOn.Clear();
        StreakWonOn.Add(Enumerable.Repeat((long)time.ToUnixTime(), Math.Min(streak, RememberedWins)));
        return PlayerCommandResult.OK();
    }
}
