/*
 * Create copies the given variants into a command, and Run makes them the player's last recorded
 * state.
 */
namespace Studio.Game;

/// <summary>Records the player's current variants of all experiments.</summary>
public sealed partial class LogExperimentStateCommand : ISimpleCommand
{
    public static PlayerCommand Create(IEnumerable<KeyValuePair<string, int>> state)
    {
        var command = new LogExperimentStateCommand();
        command.ExperimentState.MergeIn(state);
        return new PlayerCommand { LogExperimentState = command };
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Clearing first removes experiments that the new state doesn't contain. Merging alone
        // would leave their old variants behind.
        player.LastRecordedExperimentState.Clear();
        player.LastRecordedExperimentState.MergeIn(ExperimentState);
        return PlayerCommandResult.OK();
    }
}
