namespace Studio.Game;

/// <summary>A bot takes back its challenge, and the match with it.</summary>
public sealed partial class RemoveBotMatchChallengerCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RemoveBotMatchChallengerCommand>();

    /// <param name="challengerIndex">The place in the player's list; later ones move up.</param>
    public static PlayerCommand Create(int challengerIndex) => new() { RemoveBotMatchChallenger = new() { ChallengerIndex = challengerIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RemoveBotMatchChallenger command.");
        player.ForgetMatch(player.BotMatchChallengers[ChallengerIndex].LocalMatchId);
        player.BotMatchChallengers.RemoveAt(ChallengerIndex);
        return PlayerCommandResult.OK();
    }
}
