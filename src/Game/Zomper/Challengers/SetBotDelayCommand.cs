/*
 * Remembers one answer delay per bot in the player's state, together with the time until which it
 * is valid.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Stores how long a bot takes to answer. The value expires.</summary>
public sealed partial class SetBotDelayCommand : ISimpleCommand
{
    public static PlayerCommand Create(long botId, int delaySeconds, int ttlSeconds) =>
        new() { SetBotDelay = new() { BotId = botId, DelaySeconds = delaySeconds, TtlSeconds = ttlSeconds } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.BotDelayState ??= new();
        // Replaces an earlier delay of the same bot and restarts its lifetime.
        player.BotDelayState.BotDelayStates[BotId] = new BotDelay
        {
            DelaySeconds = DelaySeconds,
            DelayExpiration = Timestamp.FromDateTime(now.AddSeconds(TtlSeconds)),
        };
        // Rises with every call, even if the bot already had an entry.
        player.BotDelayState.NextIndex++;
        return PlayerCommandResult.OK();
    }
}
