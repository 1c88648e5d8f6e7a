namespace Studio.Game;

/// <summary>Adds points to the player's race. Adds none if its round isn't running.</summary>
public sealed partial class RaceModeScoreCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RaceModeScoreCommand>();

    public static PlayerCommand Create(int amount) => new() { RaceModeScore = new() { Amt = amount } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RaceModeScore command.");
        RaceModeManager.IncScore(player, RaceModeManager.GetState(player, now).GetRoundState(now) == RaceModeState.RoundState.Active ? Amt : 0, now);
        return PlayerCommandResult.OK();
    }
}
