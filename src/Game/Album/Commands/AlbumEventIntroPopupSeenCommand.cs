namespace Studio.Game;

/// <summary>The player has begun an album.</summary>
public sealed partial class AlbumEventIntroPopupSeenCommand : IPlayerCommand
{
    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventIntroPopupSeen = new() { AlbumEventEtid = albumEventEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player).EventIntroPopupSeen = true;
        player.Counters.Remove(AlbumEventManager.CompleteCounter);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
