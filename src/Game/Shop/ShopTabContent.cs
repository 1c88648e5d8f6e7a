namespace Studio.Game;

/// <summary>The shop tab of the home screen.</summary>
public sealed class ShopTabContent : BaseHomeTabContent
{
    /// <summary>The flag that is set when the player has seen what the tab's badge is for.</summary>
    public const string kShopBadgeClearFlag = "shop_badge_clear";

    private const int MatchesToLearn = 3;

    public ShopDialog EmbeddedShopDialog = null!;

    /// <summary>
    /// True if the player has played enough matches to see shop buttons and badges on the home screen. Before that, there is enough else to learn.
    /// </summary>
    public static bool IsPlayerReady => GameState.Player.PlayerStats?.GamesPlayed > MatchesToLearn;

    /// <summary>
    /// False once leagues are unlocked, because their tab replaces the shop's button in the tab bar. The shop can still be opened in other ways.
    /// </summary>
    public override bool HasButton => !Feature.IsUnlocked(KnownETs.FeatureLeagues);

    /// <summary>1 if free gems are available, otherwise 0.</summary>
    public override int News => IsPlayerReady && GameState.Player.GetExperimentVariant("free_gem_shop", 0) == 1 && ShopFreeGemView.IsReady ? 1 : 0;

    public override void Display()
    {
        // Must be active before the shelves are measured.
        SceneObject.SetActive(true);
        EmbeddedShopDialog.ShowFromTab(StatsSource);
        base.Display();
        SetFlagCommand.Create(kShopBadgeClearFlag, 1).Enqueue().WrapErrors();
    }
}
