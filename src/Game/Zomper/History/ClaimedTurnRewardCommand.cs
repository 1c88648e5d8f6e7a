namespace Studio.Game;

/// <summary>Tells the log that the player took the reward of a turn. The reward comes with commands of its own.</summary>
public sealed partial class ClaimedTurnRewardCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<ClaimedTurnRewardCommand>();

    public static PlayerCommand Create(string matchId) => new() { ClaimedTurnReward = new() { MatchId = matchId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ClaimedTurnReward command.");
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
