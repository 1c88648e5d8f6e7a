namespace Studio.Game;

/// <summary>Buys back a streak of wins that a lost match has broken, until the ladder opens.</summary>
public sealed partial class KeepStreakCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="streak">The streak that was broken.</param>
    /// <param name="coinCost">Zero when a video has paid.</param>
    public static PlayerCommand Create(int streak, int coinCost) => new() { KeepStreak = new() { Streak = streak, CoinCost = coinCost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var payment = new GrantContext(GrantContextType.KeepStreakPayment, new() { [StatsProp.additional_source] = "keep_streak" });
        return player.BuyBackWinStreak(Streak, 0, CoinCost, now, payment);
    }
}
