namespace Studio.Game;

/// <summary>Records that the player has watched the video that is offered once per turn.</summary>
public sealed partial class MatchPlayerTurnUsedRvCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnUsedRvCommand>();

    public static PlayerCommand Create(string matchId) => new() { MatchPlayerTurnUsedRv = new() { MatchId = matchId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnUsedRv command.");
        ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player).UsedTurnRv = true;
        return PlayerCommandResult.OK();
    }
}
