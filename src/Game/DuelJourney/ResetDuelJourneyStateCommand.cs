namespace Studio.Game;

/// <summary>Restarts the journey from the bottom, with new lives, for a player who has none left.</summary>
public sealed partial class ResetDuelJourneyStateCommand : ISimpleCommand
{
    public static PlayerCommand Create(long eventId) => new() { ResetDuelJourneyState = new() { EventId = eventId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DuelJourneyLocalState is { LivesLeft: < 1 } state && state.EventId == EventId)
        {
            (state.Progress, state.LivesLeft) = (0, state.LivesTotal);
        }

        return PlayerCommandResult.OK();
    }
}
