/*
 * Runs a task's completion for a player. ExecuteCommand passes the command's time to Execute,
 * which looks up the task by its id, checks the level, charges the costs, grants the rewards and
 * records the id. A forced command skips both the level check and the costs. The level is checked
 * before anything changes, so a refusal leaves the player's record as it was.
 */
namespace Studio.Game;

/// <summary>Completes a task: takes what it costs and gives its rewards.</summary>
public sealed partial class CompleteTaskCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<CompleteTaskCommand>();

    /// <param name="force">Whatever the player's level is, and for nothing.</param>
    public static PlayerCommand Create(int taskEtid, bool force) => new() { CompleteTask = new() { TaskEtid = taskEtid, Force = force } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(Execute(player, containingCommand.CommandTime));

    private PlayerCommandResult Execute(Player player, DateTime now)
    {
        _log.Info("Executing CompleteTask command.");
        var task = ET.Get(TaskEtid)!.Components.Task;
        var context = new GrantContext(GrantContextType.Task);
        if (!Force)
        {
            if (player.PlayerLevel < task.RequiredLevel)
            {
                return PlayerCommandResult.Error("Player does not have the required level to complete the task");
            }

            // Amounts of the same item are added up into one charge: if the modifier leaves 3 and
            // 2 unchanged, the player is granted -5 once.
            var costs = task.RequiredItems.GroupBy(
                item => item.ItemEtid, item => player.GetValueModifiedByEngagement(item.Amount, KnownETs.EngagementModDeocrationCost, "decoration_cost"));
            // Items without a template or without the resource tag are not charged.
            foreach (var cost in costs.Where(cost => ET.Get(cost.Key)?.Tags.Contains(EntityTag.Resource) == true))
            {
                player.GrantResource(cost.Key, -cost.Sum(), GameTime.Now, context);
            }
        }

        ServiceLocator.Grants.ProcessGrants(task.CompletionRewards, player, now, context);
        // Keeps the id in the list only once when the same task is completed again.
        if (!player.CompletedTasks.Contains(TaskEtid))
        {
            player.CompletedTasks.Add(TaskEtid);
        }

        return PlayerCommandResult.OK();
    }
}
