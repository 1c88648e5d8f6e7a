namespace Studio.Game;

/// <summary>Starts the journey anew, for a player without lives.</summary>
public sealed partial class ResetDuelJourneyStateCommand : IPlayerCommand
{
    public static PlayerCommand Create(long eventId) => new() { ResetDuelJourneyState = new() { EventId = eventId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.DuelJourneyLocalState is { LivesLeft: < 1 } state && state.EventId == EventId)
        {
            (state.Progress, state.LivesLeft) = (0, state.LivesTotal);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
