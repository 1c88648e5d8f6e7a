namespace Studio.Game;

/// <summary>
/// Removes what is stored about the previous duel, so that a new one starts fresh, and creates the player's state for its journey if there is none.
/// </summary>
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
