namespace Studio.Game;

/// <summary>Tells the log that the player took the reward of a turn. The reward comes with commands of its own.</summary>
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
