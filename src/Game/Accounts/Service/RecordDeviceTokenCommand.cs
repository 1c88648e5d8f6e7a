namespace Studio.Game;

/// <summary>Stores the push token of one of the player's devices.</summary>
public sealed partial class RecordDeviceTokenCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RecordDeviceTokenCommand>();

    public static PlayerCommand Create(string deviceId, string platform, string token) => new()
    {
        RecordDeviceToken = new() { DeviceId = deviceId, Platform = platform, TokenId = token },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // The token must not be logged, since anyone who has it can send notifications to the player.
        _log.Info($"Recording a new token for device {DeviceId} {Platform}");
        if (player.DeviceTokens.FirstOrDefault(device => device.Idfa == DeviceId) is { } known)
        {
            known.Token = TokenId;
        }
        else
        {
            player.DeviceTokens.Add(new DeviceToken { Idfa = DeviceId, Token = TokenId, Platform = Platform });
        }

        return PlayerCommandResult.OK();
    }
}
