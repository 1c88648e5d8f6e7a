/*
 * Stores in the player's album state when the wheel may next be spun, which
 * AlbumCardPackPrizeWheel reads through NextSpin to lock its button.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Starts the cooldown of the free packs' wheel.</summary>
public sealed partial class AlbumEventAlbumPackPrizeWheelUsedCommand : ISimpleCommand
{
    internal static readonly TimeSpan Rest = TimeSpan.FromHours(2);

    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventPackPrizeWheelUsed = new() { AlbumEventEtid = albumEventEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Timestamp.FromDateTime throws unless the time is UTC, so now must be UTC. A spin at
        // 10:00 stores 12:00.
        ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player).NextAlbumPackWheelSpinAvailableTime =
            Timestamp.FromDateTime(now + Rest);
        return PlayerCommandResult.OK();
    }
}
