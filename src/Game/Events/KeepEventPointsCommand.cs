namespace Studio.Game;

/// <summary>
/// Stores event points in the player record until the service has counted them. They are saved together with the match that has earned them, so that
/// closing the game in between loses both or neither.
/// </summary>
public sealed partial class KeepEventPointsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(EventPoints earned) => new() { KeepEventPoints = new() { Earned = earned } };

    /// <summary>Removes points that the service has counted or rejected.</summary>
    public static PlayerCommand CreateCounted(string receipt) => new() { KeepEventPoints = new() { Counted = receipt } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (Earned is not null)
        {
            player.EventPointsDue.Add(Earned.Clone());
        }
        else if (player.EventPointsDue.FirstOrDefault(points => points.Receipt == Counted) is { } known)
        {
            player.EventPointsDue.Remove(known);
            player.NoteSettled(Counted);
        }

        return PlayerCommandResult.OK();
    }
}
