namespace Studio.Game;

/// <summary>Gives new lives to who has none left, and leaves the player where he is on the way.</summary>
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
