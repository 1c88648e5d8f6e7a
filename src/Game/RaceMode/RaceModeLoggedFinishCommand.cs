namespace Studio.Game;

/// <summary>Notes that the statistics know of the end of the round.</summary>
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
