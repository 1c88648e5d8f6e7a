/*
 * Sets the next reminder time in the player's piggy bank state to the command's time plus the
 * bank's cooldown.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Restarts the cooldown of the piggy bank reminder.</summary>
public sealed partial class ResetPiggyBankReminderCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ResetPiggyBankReminderCommand>();

    public static PlayerCommand Create() => new() { ResetPiggyBankReminder = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ResetPiggyBankReminder command.");
        if (ServiceLocator.PiggyBank.GetState(player) is { } state)
        {
            int seconds = ServiceLocator.PiggyBank.GetComponent()?.PurchaseReminderCooldown ?? 0;
            // The time must be UTC, or FromDateTime throws. Without a bank component the cooldown
            // is 0 seconds.
            state.NextPurchaseReminderAt = Timestamp.FromDateTime(now.AddSeconds(seconds));
        }

        return PlayerCommandResult.OK();
    }
}
