namespace Studio.Game;

/// <summary>A subscription belongs to an account: whoever gives the account up would pay on for what nobody can use or end.</summary>
public static class LeftSubscription
{
    /// <summary>Names the subscription that would go on, and offers to end it first. Ends at once where there is none.</summary>
    public static async Task Warn()
    {
        var renewed = GameState.Player.Subscriptions?.ActiveSubscriptions.FirstOrDefault(s => s.Terms?.CancelledOn is null);
        if (renewed?.Configuration is { } product && await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("premium_left_header"),
            Loc.alize(
                "premium_left_body",
                "name", Loc.alize(LocalizationSheet.Shop, product.LocKeys?.Title ?? ""), "date", renewed.ExpiresOn.ToDateTime().ToLocalTime().ToString("d", LocaleUtils.Culture)),
            Loc.alize("premium_manage"),
            Loc.alize("premium_left_ignore")))
        {
            await ServiceLocator.IapManager.ManageSubscriptions();
        }
    }
}
