namespace Studio.Game;

/// <summary>Makes room for the duel that was just created, and opens its journey for the player.</summary>
public sealed partial class BeginDuelJourneyMatchCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { BeginDuelJourneyMatch = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.MakeRoomForMatch(DuelJourneyManager.MatchId);
        if (player.LocalMatches.TryGetValue(DuelJourneyManager.MatchId, out var match))
        {
            DuelJourneyManager.GetState(match.EventId, player);
        }

        return PlayerCommandResult.OK();
    }
}
