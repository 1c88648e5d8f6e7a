namespace Studio.Game;

/// <summary>Deletes the stored multiplier of an engagement value, so that it is calculated again.</summary>
public sealed partial class ClearEngagementModValueCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ClearEngagementModValueCommand>();

    public static PlayerCommand Create(string valueId) => new() { ClearEngagementModValue = new() { Id = valueId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClearEngagementModValue command.");
        player.EngagementModValues.Remove(Id);
        return PlayerCommandResult.OK();
    }
}
