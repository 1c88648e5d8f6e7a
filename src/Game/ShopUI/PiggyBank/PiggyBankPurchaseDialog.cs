namespace Studio.Game;

/// <summary>Reminds the player that the piggy bank can be opened. It comes again after a while.</summary>
public sealed class PiggyBankPurchaseDialog : BaseDialog<PiggyBankPurchaseDialogParams>
{
    /// <summary>The bank can be bought, and the last reminder is long enough ago.</summary>
    public static bool ShouldShow() => ServiceLocator.PiggyBank is { CanPurchase: true }
        && !(GameState.Player.PiggyBankState?.NextPurchaseReminderAt?.ToDateTime() > GameTime.Now);

    public static void Display() => ServiceLocator.UI.ShowDialog(new PiggyBankPurchaseDialogParams());

    protected override void Show() => ServiceLocator.PiggyBank?.ResetPurchaseReminder().WrapErrors();
}
