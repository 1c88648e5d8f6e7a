namespace Studio.Game;

/// <summary>Claims the pending subscriber rewards, and shows them in a chest that the player opens.</summary>
public sealed class SubscriberChestOverlayDialog : BaseDialog<SubscriberChestOverlayDialogParameters>
{
    /// <summary>Completes when the rewards have been shown.</summary>
    public static Task<bool> Display() => new SubscriberChestOverlayDialogParameters().Open();

    protected override void Show()
    {
        if (GameState.Player.CheckForSubscriberGrants(GameTime.Now) is not { } due)
        {
            Close();
            return;
        }

        Render(due).WrapErrors();
    }

    /// <summary>Shows the rewards that were actually granted. They can differ from the pending ones if they were already claimed elsewhere.</summary>
    private async Task Render(PendingSubscriberGrant due)
    {
        var result = await ClaimSubscriberRewardsCommand.Create(due.GrantCount).Enqueue();
        if (result.GenericGrantsCommandResult?.Grants is { Count: > 0 } given)
        {
            await ChestOverlayDialog.Display("royal", given, systemDialog: true);
        }

        Close();
    }
}
