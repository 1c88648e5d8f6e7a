/*
 * Entry point for admin commands: ProcessAdminCommand looks at the action type and hands the
 * command to one handler. Counters and resource grants are handled here, and named developer
 * actions go to ProcessDevAction. The handlers change the given player directly and return
 * finished tasks, so nothing here waits.
 */
namespace Studio.Game;

/// <summary>Runs developer actions, using the same operations as the game's regular commands.</summary>
public sealed partial class AdminManager
{
    private static readonly Logger _log = Logger.For<AdminManager>();

    /// <summary>
    /// An unknown action type becomes an error result rather than an exception. This differs from
    /// an unknown action name, which ProcessDevAction accepts with OK.
    /// </summary>
    public Task<PlayerCommandResult> ProcessAdminCommand(
        Player player, AdminCommand adminCommand, PlayerCommand command, PlayerCommandBatch batch, PlayerCommandExecutionContext context) =>
        adminCommand.ActionType switch
        {
            AdminActionType.TestCounter => ProcessTestCounter(player, adminCommand, command, batch, context),
            AdminActionType.GrantResource =>
                ProcessGrantResource(player, adminCommand, command, batch, context, new GrantContext(GrantContextType.Admin)),
            AdminActionType.SetCounter => ProcessSetCounter(player, adminCommand, command, batch, context),
            AdminActionType.DevAction => ProcessDevAction(player, adminCommand, command, batch, context),
            var unknown => Task.FromResult(PlayerCommandResult.Error($"Unknown action type {unknown}")),
        };

    /// <summary>
    /// Adds the integer argument to the named counter, whereas ProcessSetCounter replaces the
    /// value.
    /// </summary>
    public Task<PlayerCommandResult> ProcessTestCounter(
        Player player, AdminCommand adminCommand, PlayerCommand command, PlayerCommandBatch batch, PlayerCommandExecutionContext context)
    {
        _log.Info("Running admin process test counter ");
        int value = player.IncrementCounter(adminCommand.StringArgument, adminCommand.IntArgument);
        _log.Info($"Finished  admin process test counter for counter {adminCommand.StringArgument} new value is {value}");
        return OK();
    }

    public Task<PlayerCommandResult> ProcessSetCounter(
        Player player, AdminCommand adminCommand, PlayerCommand command, PlayerCommandBatch batch, PlayerCommandExecutionContext context)
    {
        _log.Info("Running admin process set counter");
        player.SetCounter(adminCommand.StringArgument, adminCommand.IntArgument);
        return OK();
    }

    /// <summary>
    /// The first integer argument is the resource and the second the amount. The string argument
    /// appears only in the log. The caller supplies the grant context, which ProcessAdminCommand
    /// sets to Admin.
    /// </summary>
    public Task<PlayerCommandResult> ProcessGrantResource(
        Player player,
        AdminCommand adminCommand,
        PlayerCommand command,
        PlayerCommandBatch batch,
        PlayerCommandExecutionContext context,
        GrantContext grantContext)
    {
        _log.Info($"Running admin grant resource {adminCommand.StringArgument} x {adminCommand.IntArgument}");
        player.GrantResource(adminCommand.IntArgument, adminCommand.IntArgument2, command.CommandTime, grantContext);
        // Read again after the grant, at the same command time, so the logged total includes the
        // grant and expiring amounts.
        int total = player.GetResourceValue(adminCommand.IntArgument, command.CommandTime, includeExpiring: true);
        _log.Info($"Finished grant, new total is {total}");
        return OK();
    }

    private static Task<PlayerCommandResult> OK() => Task.FromResult(PlayerCommandResult.OK());
}
