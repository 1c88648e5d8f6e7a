namespace Studio.Game;

/// <summary>Shows the benefits of Premium: no adverts, and regular rewards.</summary>
public sealed class SubscriptionGifts : Studio.Engine.Component
{
    private const int SecondsPerDay = 24 * 60 * 60;

    public List<ShopBundleSingleItem> BundleItems = [];
    public TextLabel RewardsNameText = null!;
    public TextLabel RewardsTimingText = null!;

    /// <summary>Shows the reward that a new subscriber would receive.</summary>
    public void Render()
    {
        var player = GameState.Player;
        bool isDaily = player.GetSubscriberRewardGrantFrequencySecondsOffered() == SecondsPerDay;
        ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(BundleItems, player.GetSubscriptionOfferedGrants());
        RewardsNameText.Text = Loc.alize(LocalizationSheet.Embedded, isDaily ? "daily_care_package" : "weekly_care_package");
        RewardsTimingText.Text = Loc.alize(LocalizationSheet.Embedded, isDaily ? "granted_daily" : "granted_weekly");
    }
}
