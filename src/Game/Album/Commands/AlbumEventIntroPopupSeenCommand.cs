/*
 * Sets the album's seen flag and removes a counter from the player; AlbumEventIntroDialog enqueues
 * it in one batch with the first pack.
 */
namespace Studio.Game;

/// <summary>Notes that the player has started an album.</summary>
public sealed partial class AlbumEventIntroPopupSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventIntroPopupSeen = new() { AlbumEventEtid = albumEventEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player).EventIntroPopupSeen = true;
        // The counter's key names no album, so a count from an earlier album would otherwise
        // remain.
        player.Counters.Remove(AlbumEventManager.CompleteCounter);
        return PlayerCommandResult.OK();
    }
}
