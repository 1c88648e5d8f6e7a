namespace Studio.Game;

/// <summary>The player has watched the video that each turn offers once.</summary>
public sealed partial class MatchPlayerTurnUsedRvCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnUsedRvCommand>();

    public static PlayerCommand Create(string matchId) => new() { MatchPlayerTurnUsedRv = new() { MatchId = matchId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing MatchPlayerTurnUsedRv command.");
        ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player).UsedTurnRv = true;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
