namespace Studio.Game;

public sealed partial class Player
{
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
        return PlayerCommandResult.OK();
    }
}
