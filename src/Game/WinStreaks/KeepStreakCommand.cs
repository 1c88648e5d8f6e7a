namespace Studio.Game;

/// <summary>Buys back a streak of wins that a lost match has broken, until the ladder opens.</summary>
public sealed partial class KeepStreakCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="streak">The streak that was broken.</param>
    /// <param name="coinCost">Zero when a video has paid.</param>
    public static PlayerCommand Create(int streak, int coinCost) => new() { KeepStreak = new() { Streak = streak, CoinCost = coinCost } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var payment = new GrantContext(GrantContextType.KeepStreakPayment, new() { [StatsProp.additional_source] = "keep_streak" });
        return Task.FromResult(player.BuyBackWinStreak(Streak, 0, CoinCost, containingCommand.CommandTime, payment));
    }
}
