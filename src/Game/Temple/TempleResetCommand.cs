namespace Studio.Game;

/// <summary>Starts a new cycle of the temple. A second reset to the same cycle does nothing, because the player may already have dug.</summary>
public sealed partial class TempleResetCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<TempleResetCommand>();

    public static PlayerCommand Create(TempleState state) => new() { TempleReset = new() { State = state } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing TempleReset command.");
        if (player.TempleState?.Id != State.Id)
        {
            TempleManager.ResetPlayerState(player, State.Clone(), now);
        }

        return PlayerCommandResult.OK();
    }
}
