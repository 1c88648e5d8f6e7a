namespace Studio.Game;

/// <summary>Logs that the player has claimed the reward of a turn. Other commands grant the reward itself.</summary>
public sealed partial class ClaimedTurnRewardCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ClaimedTurnRewardCommand>();

    public static PlayerCommand Create(string matchId) => new() { ClaimedTurnReward = new() { MatchId = matchId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClaimedTurnReward command.");
        return PlayerCommandResult.OK();
    }
}
