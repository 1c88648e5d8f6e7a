using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Keeps for a while how long a bot takes to answer.</summary>
public sealed partial class SetBotDelayCommand : IPlayerCommand
{
    public static PlayerCommand Create(long botId, int delaySeconds, int ttlSeconds) =>
        new() { SetBotDelay = new() { BotId = botId, DelaySeconds = delaySeconds, TtlSeconds = ttlSeconds } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.BotDelayState ??= new();
        player.BotDelayState.BotDelayStates[BotId] = new BotDelay
        {
            DelaySeconds = DelaySeconds,
            DelayExpiration = Timestamp.FromDateTime(containingCommand.CommandTime.AddSeconds(TtlSeconds)),
        };
        player.BotDelayState.NextIndex++;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
