namespace Studio.Game;

/// <summary>Records when a promotion was shown, since it then pauses for a while.</summary>
public sealed partial class RecordXPromoImpressionCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RecordXPromoImpressionCommand>();

    public static PlayerCommand Create(long xpromoId) => new() { RecordXpromoSeen = new() { XpromoId = xpromoId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Recording player viewed an xpromo {XpromoId}");
        player.XpromoCooldown[XpromoId] = (long)now.ToUnixTime();
        return PlayerCommandResult.OK();
    }
}
