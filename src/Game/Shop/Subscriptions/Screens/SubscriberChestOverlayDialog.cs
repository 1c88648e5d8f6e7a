namespace Studio.Game;

/// <summary>Claims what is due to a subscriber, and lets them open it in a chest.</summary>
public sealed class SubscriberChestOverlayDialog : BaseDialog<SubscriberChestOverlayDialogParameters>
{
    /// <summary>Ends with true when it is over.</summary>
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

    /// <summary>What was given counts, not what was due: somebody may have been faster.</summary>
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
