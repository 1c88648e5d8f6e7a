namespace Studio.Game;

// The ways into the shop's tab, and the dot on it.
public sealed partial class LobbyScreenView
{
    /// <summary>Who has not played that often has enough to learn.</summary>
    private const int GamesBeforeShopDot = 3;

    public void OnShopTabButtonClicked() => OpenShop("tab_bar");

    /// <summary>The gem counter leads to the shop.</summary>
    public void OnGemHudClicked() => OpenShop("lobby_hud");

    private void OpenShop(string source)
    {
        if (ShopTabButton?.Contents is ShopTabContent shop)
        {
            shop.StatsSource = source;
            ShopTabButton.OnClicked();
        }
    }

    /// <summary>The dot tells of free gems: on the shop's tab or, once the leagues have taken its place, on the purse that leads there.</summary>
    public void ShowShopDot()
    {
        var player = GameState.Player;
        bool isReady = player.GetExperimentVariant("free_gem_shop", 0) == 1 && player.PlayerStats?.GamesPlayed > GamesBeforeShopDot && ShopFreeGemView.IsReady;
        ShopTabButton?.ShowBadge(isReady ? 1 : 0);
        (HomeTabButton.Contents as HomeTabContent)?.CoinWidget.ShowBadge(isReady && ShopTabButton?.SceneObject.ActiveSelf != true ? 1 : 0);
    }
}
