/*
 * Opens a session with a simulation on a server: Create packs the start time and the device's UTC
 * offset, and Run answers with the player's record and stores the offset in it.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The first command when the simulation runs on a server. The reply contains the player's record.</summary>
public sealed partial class InitialHandshakeCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<InitialHandshakeCommand>();

    /// <summary>
    /// The start time must be of kind UTC, or Timestamp.FromDateTime throws. The offset is in
    /// signed seconds: UTC-5 gives -18000.
    /// </summary>
    public static PlayerCommand Create(DateTime applicationStartTime) => new()
    {
        InitialHandshake = new()
        {
            ApplicationStartTime = Timestamp.FromDateTime(applicationStartTime),
            TimeZoneOffsetSeconds = (int)GameApp.Current.Clock.UtcOffset.TotalSeconds,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Processing initial handshake {player.LoginCount}");
        var result = PlayerCommandResult.OK();
        result.InitialHandshakeResult = new() { PlayerState = player };
        player.UtcOffsetSeconds = TimeZoneOffsetSeconds;
        // Run is synchronous, so this isn't awaited and the result doesn't depend on its outcome.
        player.ClearBadgeCount().WrapErrors();
        return result;
    }
}
