namespace Studio.Game;

/// <summary>What Premium brings: no adverts, and a gift now and then.</summary>
public sealed class SubscriptionGifts : Studio.Engine.Component
{
    private const int SecondsPerDay = 24 * 60 * 60;

    public List<ShopBundleSingleItem> BundleItems = [];
    public TextLabel RewardsNameText = null!;
    public TextLabel RewardsTimingText = null!;

    /// <summary>Shows the gift of a new subscriber.</summary>
    public void Render()
    {
        var player = GameState.Player;
        bool isDaily = player.GetSubscriberRewardGrantFrequencySecondsOffered() == SecondsPerDay;
        ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(BundleItems, player.GetSubscriptionOfferedGrants());
        RewardsNameText.Text = Loc.alize(LocalizationSheet.Embedded, isDaily ? "daily_care_package" : "weekly_care_package");
        RewardsTimingText.Text = Loc.alize(LocalizationSheet.Embedded, isDaily ? "granted_daily" : "granted_weekly");
    }
}
