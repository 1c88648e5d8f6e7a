namespace Studio.Game;

// The ways to what is for sale.
public sealed partial class HomeTabContent
{
    /// <summary>How many matches a player has played before offers are shown: until then there is enough to learn.</summary>
    private const int GamesBeforeDeals = 3;

    private const float TopWithoutDeals = -200;
    private const float TopWithDeals = -390;

    private void ShowDeals()
    {
        bool hasDeals = GameState.Player.PlayerStats?.GamesPlayed >= GamesBeforeDeals;
        Deals.SetActive(hasDeals);
        Middle.OffsetMax = Middle.OffsetMax with { Y = hasDeals ? TopWithDeals : TopWithoutDeals };
    }

    public Task OnAdsFreeClicked() => NoAdsBundlePromptDialog.Display();

    /// <summary>Subscribers find here how long they still are.</summary>
    private async Task OnVipClicked()
    {
        if (GameState.Player.IsSubscriptionActive)
        {
            SubscriptionInformationDialog.Display();
        }
        else if (await ShopDialog.CheckIAPNotLoaded())
        {
            await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null);
        }
    }
}
