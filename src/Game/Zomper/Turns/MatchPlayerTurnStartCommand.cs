/*
 * Moves the stored turn to TurnStarted and gives it its full time, which
 * MatchPlayerTurnSetTimeRemainingCommand can then overwrite.
 */
namespace Studio.Game;

/// <summary>Starts the timer of the player's turn, after its first roll.</summary>
public sealed partial class MatchPlayerTurnStartCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnStartCommand>();

    /// <param name="turnTime">In seconds.</param>
    public static PlayerCommand Create(string matchId, float turnTime) =>
        new() { MatchPlayerTurnStart = new() { MatchId = matchId, TurnTime = turnTime } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnStart command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        turn.Status = PlayerTurnStatus.TurnStarted;
        turn.TimeRemaining = TurnTime;
        // The list belongs to a single turn; without this, power-ups from the previous turn would
        // still be listed in the new one.
        turn.UsedPowerUps.Clear();
        return PlayerCommandResult.OK();
    }
}
