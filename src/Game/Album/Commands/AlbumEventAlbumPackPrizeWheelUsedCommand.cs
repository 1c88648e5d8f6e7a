using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The wheel of free packs was spun, and waits for a while.</summary>
public sealed partial class AlbumEventAlbumPackPrizeWheelUsedCommand : IPlayerCommand
{
    internal static readonly TimeSpan Rest = TimeSpan.FromHours(2);

    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventPackPrizeWheelUsed = new() { AlbumEventEtid = albumEventEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player).NextAlbumPackWheelSpinAvailableTime =
            Timestamp.FromDateTime(GameTime.Now + Rest);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
