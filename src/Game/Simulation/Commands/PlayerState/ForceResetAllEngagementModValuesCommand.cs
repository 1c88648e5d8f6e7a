namespace Studio.Game;

/// <summary>Forgets the multipliers of all engagement values.</summary>
public sealed partial class ForceResetAllEngagementModValuesCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<ForceResetAllEngagementModValuesCommand>();

    public static PlayerCommand Create() => new() { ForceResetAllEngagementModValues = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ForceResetAllEngagementModValues command.");
        player.EngagementModValues.Clear();
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
