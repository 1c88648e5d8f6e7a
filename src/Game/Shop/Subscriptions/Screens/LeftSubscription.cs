namespace Studio.Game;

/// <summary>
/// Warns players before they abandon an account that has a subscription. They would continue to pay, but could neither use nor cancel it.
/// </summary>
public static class LeftSubscription
{
    /// <summary>
    /// Names the subscription that would be renewed, or that would start as soon as it is paid, and offers to cancel it first. Completes immediately
    /// if there is none.
    /// </summary>
    public static async Task Warn()
    {
        var renewed = GameState.Player.Subscriptions?.ActiveSubscriptions.FirstOrDefault(s => s.Terms?.CancelledOn is null);
        string? body = renewed?.Configuration is { } product
            ? Loc.alize("premium_left_body", "name", GetTitle(product), "date", renewed.ExpiresOn.ToDateTime().ToLocalTime().ToString("d", LocaleUtils.Culture))
            : ServiceLocator.IapManager.FindOrderedSubscription()?.Components.Iap is { } ordered ? Loc.alize("premium_left_ordered", "name", GetTitle(ordered))
            : null;
        if (body is not null && await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral, Loc.alize("premium_left_header"), body, Loc.alize("premium_manage"), Loc.alize("premium_left_ignore")))
        {
            await ServiceLocator.IapManager.ManageSubscriptions();
        }
    }

    private static string GetTitle(IAPComponent product) => Loc.alize(LocalizationSheet.Shop, product.LocKeys?.Title ?? "");
}
