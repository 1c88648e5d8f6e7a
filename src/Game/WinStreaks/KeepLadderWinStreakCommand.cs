namespace Studio.Game;

/// <summary>Buys back a streak of wins that a lost match has broken, where the ladder is open.</summary>
public sealed partial class KeepLadderWinStreakCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(int streak, int gemCost) => new() { KeepLadderWinStreak = new() { KeepStreak = streak, GemCost = gemCost } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(player.BuyBackWinStreak(
            KeepStreak, KeepStreak - 1, GemCost, containingCommand.CommandTime, new GrantContext(GrantContextType.KeepLadderWinStreak)));
}
