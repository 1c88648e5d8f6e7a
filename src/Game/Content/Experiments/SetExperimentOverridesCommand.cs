/*
 * Create copies the overrides into a command, and Run stores them with the player, where
 * ExperimentManager.GetVariant looks them up.
 */
namespace Studio.Game;

/// <summary>Replaces the developer's overrides of the player's variants.</summary>
public sealed partial class SetExperimentOverridesCommand : ISimpleCommand, ICommandUrgent
{
    public static PlayerCommand Create(IEnumerable<KeyValuePair<string, int>> state)
    {
        var command = new SetExperimentOverridesCommand();
        command.NewExperimentState.MergeIn(state);
        return new PlayerCommand { SetExperimentOverrides = command };
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Without this, overrides missing from the new set would stay in force. An empty set
        // removes them all.
        player.ExperimentOverrides.Clear();
        player.ExperimentOverrides.MergeIn(NewExperimentState);
        return PlayerCommandResult.OK();
    }
}
