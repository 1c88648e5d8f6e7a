namespace Studio.Game;

/// <summary>Sets the phase of the player's turn.</summary>
public sealed partial class MatchPlayerTurnSetStatusCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnSetStatusCommand>();

    /// <param name="status">The new phase. <c>StartTurn</c> and <c>RoundOver</c> also mark the opponent's turns as seen.</param>
    public static PlayerCommand Create(string matchId, PlayerTurnStatus status) =>
        new() { MatchPlayerTurnSetStatus = new() { MatchId = matchId, Status = status } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnSetStatus command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        if (Status == PlayerTurnStatus.StartTurn && turn.Status != Status)
        {
            // Removes the last turn's dice, because the new turn hasn't been rolled yet.
            turn.Dice.Clear();

            // All earlier turns in the match are already counted, possibly on another device.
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
