namespace Studio.Game;

/// <summary>Claims what is due to a subscriber, and lets them open it in a chest.</summary>
public sealed class SubscriberChestOverlayDialog : BaseDialog<SubscriberChestOverlayDialogParameters>
{
    private PendingSubscriberGrant? _grant;

    /// <summary>Ends with true when it is over.</summary>
    public static Task<bool> Display() => new SubscriberChestOverlayDialogParameters().Open();

    protected override void Show()
    {
        _grant = GameState.Player.CheckForSubscriberGrants(GameTime.Now);
        if (_grant is null)
        {
            Close();
            return;
        }

        MainAdBanner.SuppressUntil(Closing);
        Render().WrapErrors();
    }

    /// <summary>What was given counts, not what was due: somebody may have been faster.</summary>
    private async Task Render()
    {
        var result = await ClaimSubscriberRewardsCommand.Create(_grant!.GrantCount).Enqueue();
        if (result.GenericGrantsCommandResult?.Grants is { Count: > 0 } given)
        {
            await ChestOverlayDialog.Display("royal", given, systemDialog: true);
        }

        Close();
    }
}
