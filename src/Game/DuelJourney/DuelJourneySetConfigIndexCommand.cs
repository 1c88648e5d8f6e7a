namespace Studio.Game;

/// <summary>Remembers which of several ways up the player has got, so that it stays the same.</summary>
public sealed partial class DuelJourneySetConfigIndexCommand : IPlayerCommand
{
    public static PlayerCommand Create(long eventId, int configIndex) => new() { DuelJourneySetConfigIndex = new() { EventId = eventId, ConfigIndex = configIndex } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        DuelJourneyManager.GetState(EventId, player).ConfigIndex = ConfigIndex;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
