/*
 * Carries the decision about one experiment from Create to Run, which stores it with the player
 * under the experiment's name.
 */
namespace Studio.Game;

/// <summary>Permanently records whether the player takes part in an experiment, and the assigned treatment.</summary>
public sealed partial class RecordExperimentDecisionCommand : ISimpleCommand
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

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Assigning through the indexer replaces an earlier decision for the same name as a whole.
        // HasAssignedTreatment is stored too, so that treatment 0 can be told apart from no
        // treatment.
        player.ExperimentStates[ExperimentName] = new ExperimentState
        {
            ExperimentName = ExperimentName,
            HashRoll = HashRoll,
            AssignedTreatment = AssignedTreatment,
            HasAssignedTreatment = HasAssignedTreatment,
        };
        return PlayerCommandResult.OK();
    }
}
