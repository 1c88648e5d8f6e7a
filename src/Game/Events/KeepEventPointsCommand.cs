namespace Studio.Game;

/// <summary>
/// Keeps points in events with the player until the service has counted them. They are saved with what they were earned by, so that
/// whoever ends the game in between has both or neither.
/// </summary>
public sealed partial class KeepEventPointsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(EventPoints earned) => new() { KeepEventPoints = new() { Earned = earned } };

    /// <summary>The service has counted them, or never will.</summary>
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
