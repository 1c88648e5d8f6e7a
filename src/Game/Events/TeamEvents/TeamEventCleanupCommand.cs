namespace Studio.Game;

/// <summary>Forgets team events that are over and paid, or that nobody knows any more.</summary>
public sealed partial class TeamEventCleanupCommand : IPlayerCommand
{
    public static PlayerCommand Create(params IEnumerable<long> eventIds) => new() { TeamEventCleanup = new() { EventIds = { eventIds } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        foreach (long id in EventIds)
        {
            player.TeamEventStates.Remove(id);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
