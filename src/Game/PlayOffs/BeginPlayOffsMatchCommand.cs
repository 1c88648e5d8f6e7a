namespace Studio.Game;

/// <summary>Removes the result and the turn stored for the previous round's match, because the new match has the same id.</summary>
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
