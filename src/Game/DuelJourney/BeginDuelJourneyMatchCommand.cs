namespace Studio.Game;

/// <summary>Makes room for the duel that was just created, and opens its journey for the player.</summary>
public sealed partial class BeginDuelJourneyMatchCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { BeginDuelJourneyMatch = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.MakeRoomForMatch(DuelJourneyManager.MatchId);
        if (player.LocalMatches.TryGetValue(DuelJourneyManager.MatchId, out var match))
        {
            DuelJourneyManager.GetState(match.EventId, player);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
