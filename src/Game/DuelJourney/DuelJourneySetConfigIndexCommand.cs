namespace Studio.Game;

/// <summary>Stores which override of the journey's ladders the player has, so that it stays the same.</summary>
public sealed partial class DuelJourneySetConfigIndexCommand : ISimpleCommand
{
    public static PlayerCommand Create(long eventId, int configIndex) => new() { DuelJourneySetConfigIndex = new() { EventId = eventId, ConfigIndex = configIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        DuelJourneyManager.GetState(EventId, player).ConfigIndex = ConfigIndex;
        return PlayerCommandResult.OK();
    }
}
