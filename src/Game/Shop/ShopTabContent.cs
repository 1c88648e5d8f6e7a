namespace Studio.Game;

/// <summary>The tab of the lobby in which the shop stands.</summary>
public sealed class ShopTabContent : BaseHomeTabContent
{
    /// <summary>Set once the player has seen what the badge on the tab is about.</summary>
    public const string kShopBadgeClearFlag = "shop_badge_clear";

    private const int MatchesToLearn = 3;

    public ShopDialog EmbeddedShopDialog = null!;

    /// <summary>The player knows the game a little, and home may speak of what the shop has. Until then there is enough to learn.</summary>
    public static bool IsPlayerReady => GameState.Player.PlayerStats?.GamesPlayed > MatchesToLearn;

    /// <summary>The leagues take the shop's place in the bar. Its other ways stay.</summary>
    public override bool HasButton => !Feature.IsUnlocked(KnownETs.FeatureLeagues);

    /// <summary>Free gems.</summary>
    public override int News => IsPlayerReady && GameState.Player.GetExperimentVariant("free_gem_shop", 0) == 1 && ShopFreeGemView.IsReady ? 1 : 0;

    public override void Display()
    {
        // The shelves are measured where they stand.
        SceneObject.SetActive(true);
        EmbeddedShopDialog.ShowFromTab(StatsSource);
        base.Display();
        SetFlagCommand.Create(kShopBadgeClearFlag, 1).Enqueue().WrapErrors();
    }
}
