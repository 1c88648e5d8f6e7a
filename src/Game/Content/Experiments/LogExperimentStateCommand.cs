namespace Studio.Game;

/// <summary>Records the variants of all experiments that the player has now.</summary>
public sealed partial class LogExperimentStateCommand : IPlayerCommand
{
    public static PlayerCommand Create(IEnumerable<KeyValuePair<string, int>> state)
    {
        var command = new LogExperimentStateCommand();
        command.ExperimentState.MergeIn(state);
        return new PlayerCommand { LogExperimentState = command };
    }

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.LastRecordedExperimentState.Clear();
        player.LastRecordedExperimentState.MergeIn(ExperimentState);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
