namespace Studio.Game;

/// <summary>Takes the price of a new team.</summary>
public sealed partial class RecordTeamCreatedCommand : ISimpleCommand, ICommandUrgent
{
    private static readonly Logger _log = Logger.For<RecordTeamCreatedCommand>();

    public static PlayerCommand Create() => new() { TeamCreated = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.Tuning.Teams.TeamCreateCost is { } cost
            && !ServiceLocator.Requirements.AssessCosts([cost], new() { [StatsProp.additional_source] = "CreateTeamCost" }))
        {
            // The team already exists. The player keeps it, even if the gems have been spent meanwhile.
            _log.Warn("The player could no longer pay for the new team, and got it for free");
        }

        return PlayerCommandResult.OK();
    }
}
