namespace Studio.Game;

/// <summary>The tab of the lobby in which the shop stands.</summary>
public sealed class ShopTabContent : BaseHomeTabContent
{
    /// <summary>Set once the player has seen what the badge on the tab is about.</summary>
    public const string kShopBadgeClearFlag = "shop_badge_clear";

    public ShopDialog EmbeddedShopDialog = null!;

    /// <summary>What led here: "tab_bar" or "lobby_hud".</summary>
    public string StatsSource { get; set; } = "tab_bar";

    public override void Display()
    {
        // The shelves are measured where they stand.
        SceneObject.SetActive(true);
        EmbeddedShopDialog.ShowFromTab(StatsSource);
        base.Display();
        SetFlagCommand.Create(kShopBadgeClearFlag, 1).Enqueue().WrapErrors();
    }
}
