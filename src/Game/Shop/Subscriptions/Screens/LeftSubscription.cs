namespace Studio.Game;

/// <summary>A subscription belongs to an account: whoever gives the account up would pay on for what nobody can use or end.</summary>
public static class LeftSubscription
{
    /// <summary>Names the subscription that would go on, or begin as soon as it is paid, and offers to end it first. Ends at once where there is none.</summary>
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
