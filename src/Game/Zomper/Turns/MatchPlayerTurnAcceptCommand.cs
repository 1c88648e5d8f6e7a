namespace Studio.Game;

/// <summary>Records that the player has opened a match for the first time.</summary>
public sealed partial class MatchPlayerTurnAcceptCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnAcceptCommand>();

    public static PlayerCommand Create(string matchId) => new() { MatchPlayerTurnAccept = new() { MatchId = matchId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnAccept command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        var match = ServiceLocator.Zomper.GetMatch(MatchId);

        // The player may already have played turns on another device, which has counted them.
        turn.TurnsBooked = ServiceLocator.Zomper.CountTurns(MatchId, player);
        if (match?.LocalMatch is { } local)
        {
            turn.EventId = local.EventId;
        }

        player.PlayerStats ??= new();
        player.PlayerStats.GamesStarted++;
        player.RemoveBotMatchChallenger(MatchId);
        if (match is { IsLocalMatch: false })
        {
            player.NoteOpponent(match, now);
        }

        if (match?.IsClassicMatch == true)
        {
            player.CountDeed(AchievementScoreActionType.StartMatch);
        }

        return PlayerCommandResult.OK();
    }
}
