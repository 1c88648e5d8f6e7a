namespace Studio.Game;

/// <summary>Completes a task once: takes its price and grants its rewards.</summary>
public sealed partial class CompleteTaskCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<CompleteTaskCommand>();

    /// <param name="force">Completes it for free, whatever the player's level.</param>
    public static PlayerCommand Create(int taskEtid, bool force) => new() { CompleteTask = new() { TaskEtid = taskEtid, Force = force } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing CompleteTask command.");
        var task = ET.Get(TaskEtid)!.Components.Task;
        var context = new GrantContext(GrantContextType.Task);
        if (!Force && player.PlayerLevel < task.RequiredLevel)
        {
            return PlayerCommandResult.Error("Player does not have the required level to complete the task");
        }

        // A second tap, or another task, may have been faster.
        if (player.CompletedTasks.Contains(TaskEtid) || (!Force && !task.CanBePaid(player, now)))
        {
            return PlayerCommandResult.OK();
        }

        if (!Force)
        {
            foreach (var (item, amount) in task.GetCosts(player).ToList())
            {
                player.GrantResource(item, -amount, now, context);
            }
        }

        ServiceLocator.Grants.ProcessGrants(task.CompletionRewards, player, now, context);
        player.CompletedTasks.Add(TaskEtid);
        return PlayerCommandResult.OK();
    }
}
