namespace Studio.Game;

/// <summary>Restores a lost win streak for gems or a video. Used until the ladder is unlocked.</summary>
public sealed partial class KeepStreakCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="streak">The length of the lost streak.</param>
    /// <param name="coinCost">The price in gems; 0 if the player has watched a video.</param>
    public static PlayerCommand Create(int streak, int coinCost) => new() { KeepStreak = new() { Streak = streak, CoinCost = coinCost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var payment = new GrantContext(GrantContextType.KeepStreakPayment, new() { [StatsProp.additional_source] = "keep_streak" });
        return player.BuyBackWinStreak(Streak, 0, CoinCost, now, payment);
    }
}
