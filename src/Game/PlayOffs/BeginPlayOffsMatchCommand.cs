namespace Studio.Game;

/// <summary>Removes the previous match, so that the next round's can start.</summary>
public sealed partial class BeginPlayOffsMatchCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<BeginPlayOffsMatchCommand>();

    public static PlayerCommand Create() => new() { BeginPlayOffsMatch = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing BeginPlayOffsMatch command.");
        ServiceLocator.PlayOffs.GetState(player).HasEverPlayed = true;
        player.MakeRoomForMatch(PlayOffsManager.PlayOffsMatchId);
        return PlayerCommandResult.OK();
    }
}
