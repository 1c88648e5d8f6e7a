namespace Studio.Game;

/// <summary>Records that the end of the round has been reported to analytics.</summary>
public sealed partial class RaceModeLoggedFinishCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RaceModeLoggedFinishCommand>();

    public static PlayerCommand Create() => new() { RaceModeLoggedFinish = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RaceModeLoggedFinish command.");
        RaceModeManager.GetState(player, now).LoggedFinish = true;
        return PlayerCommandResult.OK();
    }
}
