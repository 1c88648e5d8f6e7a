namespace Studio.Game;

/// <summary>Restores the lives of a player who has none left. Their progress is kept.</summary>
public sealed partial class DuelJourneyReviveCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId) => new() { DuelJourneyRevive = new() { EventId = eventId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DuelJourneyLocalState is { LivesLeft: < 1 } state && state.EventId == EventId)
        {
            state.LivesLeft = state.LivesTotal;
        }

        return PlayerCommandResult.OK();
    }
}
