namespace Studio.Game;

/// <summary>Notes when a recommendation was shown: it rests for a while.</summary>
public sealed partial class RecordXPromoImpressionCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<RecordXPromoImpressionCommand>();

    public static PlayerCommand Create(long xpromoId) => new() { RecordXpromoSeen = new() { XpromoId = xpromoId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info($"Recording player viewed an xpromo {XpromoId}");
        player.XpromoCooldown[XpromoId] = (long)context.CurrentTime.ToUnixTime();
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
