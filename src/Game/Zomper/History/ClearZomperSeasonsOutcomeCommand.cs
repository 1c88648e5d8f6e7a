namespace Studio.Game;

/// <summary>The player has seen how the last season ended, and what it has brought: nobody sees a prize fly twice.</summary>
public sealed partial class ClearZomperSeasonsOutcomeCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { ClearZomperSeasonsOutcome = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        ServiceLocator.ZomperSeasons.ConsumePendingOutcome(player);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
