using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Puts off the next reminder of the piggy bank.</summary>
public sealed partial class ResetPiggyBankReminderCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<ResetPiggyBankReminderCommand>();

    public static PlayerCommand Create() => new() { ResetPiggyBankReminder = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ResetPiggyBankReminder command.");
        if (ServiceLocator.PiggyBank.GetState(player) is { } state)
        {
            int seconds = ServiceLocator.PiggyBank.GetComponent()?.PurchaseReminderCooldown ?? 0;
            state.NextPurchaseReminderAt = Timestamp.FromDateTime(containingCommand.CommandTime.AddSeconds(seconds));
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
