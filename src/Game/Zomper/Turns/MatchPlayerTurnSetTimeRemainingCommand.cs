/*
 * Overwrites the time left in the stored turn state and leaves the turn's phase alone.
 */
namespace Studio.Game;

/// <summary>Stores the remaining seconds of the player's turn.</summary>
public sealed partial class MatchPlayerTurnSetTimeRemainingCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnSetTimeRemainingCommand>();

    public static PlayerCommand Create(string matchId, float timeRemaining) =>
        new() { MatchPlayerTurnSetTimeRemaining = new() { MatchId = matchId, TimeRemaining = timeRemaining } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnSetTimeRemaining command.");
        // MatchPlayerTurnStartCommand sets this same field to the full turn time, so a value
        // stored before the start is lost.
        ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player).TimeRemaining = TimeRemaining;
        return PlayerCommandResult.OK();
    }
}
