namespace Studio.Game;

/// <summary>Remembers that the player has done something in a team event.</summary>
public sealed partial class TeamEventBeginCommand : IPlayerCommand
{
    public static PlayerCommand Create(long eventId) => new() { TeamEventBegin = new() { EventId = eventId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (!player.TeamEventStates.ContainsKey(EventId))
        {
            player.TeamEventStates.Add(EventId, new() { EventId = EventId });
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
