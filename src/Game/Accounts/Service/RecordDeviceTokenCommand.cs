namespace Studio.Game;

/// <summary>Remembers by which token messages reach one of the player's devices.</summary>
public sealed partial class RecordDeviceTokenCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<RecordDeviceTokenCommand>();

    public static PlayerCommand Create(string deviceId, string platform, string token) => new()
    {
        RecordDeviceToken = new() { DeviceId = deviceId, Platform = platform, TokenId = token },
    };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        // The token itself stays out of the log: whoever has it can send the player messages.
        _log.Info($"Recording a new token for device {DeviceId} {Platform}");
        if (player.DeviceTokens.FirstOrDefault(device => device.Idfa == DeviceId) is { } known)
        {
            known.Token = TokenId;
        }
        else
        {
            player.DeviceTokens.Add(new DeviceToken { Idfa = DeviceId, Token = TokenId, Platform = Platform });
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
