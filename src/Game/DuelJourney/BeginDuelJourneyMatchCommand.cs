namespace Studio.Game;

/// <summary>Removes the previous duel after a new one has been created, and stores the player's state in its journey.</summary>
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
