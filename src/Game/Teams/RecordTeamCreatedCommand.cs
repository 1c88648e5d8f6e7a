namespace Studio.Game;

/// <summary>Takes what a new team costs.</summary>
public sealed partial class RecordTeamCreatedCommand : ISimpleCommand, ICommandUrgent
{
    private static readonly Logger _log = Logger.For<RecordTeamCreatedCommand>();

    public static PlayerCommand Create() => new() { TeamCreated = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.Tuning.Teams.TeamCreateCost is { } cost
            && !ServiceLocator.Requirements.AssessCosts([cost], new() { [StatsProp.additional_source] = "CreateTeamCost" }))
        {
            // The team is there already; whoever has spent the gems meanwhile keeps it.
            _log.Warn("A new team could not be paid any more");
        }

        return PlayerCommandResult.OK();
    }
}
