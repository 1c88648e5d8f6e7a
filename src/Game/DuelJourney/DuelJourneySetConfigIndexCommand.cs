namespace Studio.Game;

/// <summary>Remembers which of several ways up the player has got, so that it stays the same.</summary>
public sealed partial class DuelJourneySetConfigIndexCommand : ISimpleCommand
{
    public static PlayerCommand Create(long eventId, int configIndex) => new() { DuelJourneySetConfigIndex = new() { EventId = eventId, ConfigIndex = configIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        DuelJourneyManager.GetState(EventId, player).ConfigIndex = ConfigIndex;
        return PlayerCommandResult.OK();
    }
}
