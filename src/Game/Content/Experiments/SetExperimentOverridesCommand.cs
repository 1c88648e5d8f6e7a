namespace Studio.Game;

/// <summary>Replaces the variants that a developer forces on the player.</summary>
public sealed partial class SetExperimentOverridesCommand : IPlayerCommand, ICommandUrgent
{
    public static PlayerCommand Create(IEnumerable<KeyValuePair<string, int>> state)
    {
        var command = new SetExperimentOverridesCommand();
        command.NewExperimentState.MergeIn(state);
        return new PlayerCommand { SetExperimentOverrides = command };
    }

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.ExperimentOverrides.Clear();
        player.ExperimentOverrides.MergeIn(NewExperimentState);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
