namespace Studio.Game;

/// <summary>Removes a bot's challenge together with its match.</summary>
public sealed partial class RemoveBotMatchChallengerCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RemoveBotMatchChallengerCommand>();

    /// <param name="challengerIndex">The challenger's index in the player's list. The indices of later challengers decrease by one.</param>
    public static PlayerCommand Create(int challengerIndex) => new() { RemoveBotMatchChallenger = new() { ChallengerIndex = challengerIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RemoveBotMatchChallenger command.");
        player.ForgetMatch(player.BotMatchChallengers[ChallengerIndex].LocalMatchId);
        player.BotMatchChallengers.RemoveAt(ChallengerIndex);
        return PlayerCommandResult.OK();
    }
}
