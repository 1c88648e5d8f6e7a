using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>How a command ended.</summary>
public sealed partial class PlayerCommandResult
{
    public static PlayerCommandResult OK() => new() { Successful = true, CreatedOn = DeviceTime };

    /// <summary>A failure, which stops the batch and the game: for what must never happen, not for a refused wish.</summary>
    public static PlayerCommandResult Error(string message) => new() { ErrorMessage = message, CreatedOn = DeviceTime };

    private static Timestamp DeviceTime => Timestamp.FromDateTime(GameApp.Current.Clock.UtcNow);
}
