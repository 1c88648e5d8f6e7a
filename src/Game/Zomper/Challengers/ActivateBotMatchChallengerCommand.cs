using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Activates a challenge by a bot. The player has one day to accept it.</summary>
public sealed partial class ActivateBotMatchChallengerCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ActivateBotMatchChallengerCommand>();

    /// <param name="challengerIndex">The challenger's index in the player's list, or -1 for a new challenger.</param>
    public static PlayerCommand Create(int challengerIndex, string matchId) =>
        new() { ActivateBotMatchChallenger = new() { ChallengerIndex = challengerIndex, MatchId = matchId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ActivateBotMatchChallenger command.");
        if (ChallengerIndex < 0)
        {
            player.BotMatchChallengers.Add(new BotMatchChallenger());
        }

        var challenger = ChallengerIndex < 0 ? player.BotMatchChallengers[^1] : player.BotMatchChallengers[ChallengerIndex];
        challenger.IsScheduled = false;
        challenger.Timestamp = Timestamp.FromDateTime(now.AddDays(1));
        challenger.LocalMatchId = MatchId;
        return PlayerCommandResult.OK();
    }
}
