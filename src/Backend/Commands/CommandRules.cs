/*
 * Changes the given Player in place, one command per call. CommandService calls Apply for a
 * batch's commands in order, so a later one can overwrite what an earlier one set, and it stores
 * the record only if all succeed.
 */
using Studio.Game;
using Case = Studio.Game.PlayerCommand.PlayerCommandInternalOneofCase;

namespace Studio.Backend;

/// <summary>Applies the commands that the service supports to a player record. Each of them sets a value, regardless of the previous one.</summary>
internal static class CommandRules
{
    /// <summary>Returns false if the command isn't supported.</summary>
    public static bool Apply(PlayerCommand command, Player player, PlayerCommandResult result)
    {
        switch (command.PlayerCommandInternalCase)
        {
            case Case.InitialHandshake:
                player.UtcOffsetSeconds = command.InitialHandshake.TimeZoneOffsetSeconds;
                // The empty result marks where CommandService puts the player record before it
                // answers.
                result.InitialHandshakeResult = new();
                return true;
            case Case.Dummy:
                return true;
            case Case.SetFlag:
                player.Flags[command.SetFlag.FlagName] = command.SetFlag.FlagValue;
                return true;
            case Case.SetCounter:
                player.Counters[command.SetCounter.Counter] = command.SetCounter.Amount;
                return true;
            case Case.SetTimer:
                player.ClientTimers[command.SetTimer.TimerName] = command.SetTimer.TimerValue;
                return true;
            case Case.SetEngagementModValue:
                player.EngagementModValues[command.SetEngagementModValue.Id] = command.SetEngagementModValue.Value;
                return true;
            case Case.ClearEngagementModValue:
                player.EngagementModValues.Remove(command.ClearEngagementModValue.Id);
                return true;
            case Case.ForceResetAllEngagementModValues:
                player.EngagementModValues.Clear();
                return true;
            case Case.SetForeignGameState:
                // Replaces the whole map: keys that the command lacks are gone afterwards.
                player.ForeignGameState = new() { Map = { command.SetForeignGameState.Map } };
                return true;
            case Case.SetForeignGameStateKey:
                // A message field is null until set, and a single key may arrive before any whole
                // map.
                player.ForeignGameState ??= new();
                player.ForeignGameState.Map[command.SetForeignGameStateKey.Key] = command.SetForeignGameStateKey.Value;
                return true;
            default:
                // Ends the batch: if the second of three commands gets here, the third isn't run
                // and the first one's change isn't stored.
                return false;
        }
    }
}
