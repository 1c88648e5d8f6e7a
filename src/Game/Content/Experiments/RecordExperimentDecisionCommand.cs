namespace Studio.Game;

/// <summary>Keeps for good whether the player takes part in an experiment, and with which treatment.</summary>
public sealed partial class RecordExperimentDecisionCommand : IPlayerCommand
{
    public static PlayerCommand Create(string name, float hashRoll, bool hasAssignedTreatment, int assignedTreatment) => new()
    {
        RecordExperimentDecision = new RecordExperimentDecisionCommand
        {
            ExperimentName = name,
            HashRoll = hashRoll,
            HasAssignedTreatment = hasAssignedTreatment,
            AssignedTreatment = assignedTreatment,
        },
    };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.ExperimentStates[ExperimentName] = new ExperimentState
        {
            ExperimentName = ExperimentName,
            HashRoll = HashRoll,
            AssignedTreatment = AssignedTreatment,
            HasAssignedTreatment = HasAssignedTreatment,
        };
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
