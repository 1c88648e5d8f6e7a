using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The wheel of free packs was spun, and waits for a while.</summary>
public sealed partial class AlbumEventAlbumPackPrizeWheelUsedCommand : IPlayerCommand
{
    private const int CoolDownHours = 2;

    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventPackPrizeWheelUsed = new() { AlbumEventEtid = albumEventEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player).NextAlbumPackWheelSpinAvailableTime =
            Timestamp.FromDateTime(GameTime.Now.AddHours(CoolDownHours));
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
