namespace Studio.Game;

/// <summary>Moves the player's turn to another phase.</summary>
public sealed partial class MatchPlayerTurnSetStatusCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnSetStatusCommand>();

    /// <param name="status">Once the round is over, this says that the player has seen the opponent's turn.</param>
    public static PlayerCommand Create(string matchId, PlayerTurnStatus status) =>
        new() { MatchPlayerTurnSetStatus = new() { MatchId = matchId, Status = status } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnSetStatus command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        if (Status == PlayerTurnStatus.StartTurn && turn.Status != Status)
        {
            // The last turn's dice: this one has not been rolled yet.
            turn.Dice.Clear();

            // Whatever was played before belongs to other turns, and may be booked on another device.
            turn.TurnsBooked = ServiceLocator.Zomper.CountTurns(MatchId, player);
        }

        if (Status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.RoundOver && ServiceLocator.Zomper.GetMatch(MatchId) is { DeserializedGameState: not null } match)
        {
            turn.TurnsSeen = ZomperGameManager.CountTurnsToShow(match);
        }

        turn.Status = Status;
        return PlayerCommandResult.OK();
    }
}
