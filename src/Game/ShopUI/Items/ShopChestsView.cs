using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Two chests: a small one for a video, again and again after a while, and a better one for gems.</summary>
public sealed class ShopChestsView : ShopItemViewBase
{
    private const string Source = "shop_chest";

    public StateSwitch RvChestTypeSwitch = null!;

    /// <summary>"active" or "cooldown".</summary>
    public StateSwitch RvChestTimerSwitch = null!;
    public TextLabel RvCooldownLabel = null!;
    public StateSwitch PaidChestTypeSwitch = null!;
    public Button PaidChestButton = null!;
    public TextLabel PaidChestCostLabel = null!;

    private static TurnProgressChestComponent Chests => ET.Get(KnownETs.FeatureTurnsProgressChest)!.Components.TurnProgressChest;

    private static DateTime NextVideo =>
        GameState.Player.CosmeticsState?.LastShopChestRv?.ToDateTime().AddSeconds(Chests.ShopRvChest.ShopRvCooldownSeconds) ?? default;

    private static bool IsAffordable => GameState.Player.GetCoins(GameTime.Now) >= Chests.ShopPaidChest.ShopCost;

    public override void Render(ShopViewItem item)
    {
        ViewItem = item;
        RvChestTypeSwitch.State = Chests.ShopRvChest.ChestType;
        PaidChestTypeSwitch.State = Chests.ShopPaidChest.ChestType;
        PaidChestCostLabel.Text = Chests.ShopPaidChest.ShopCost.ToString("N0", CultureInfo.CurrentCulture);
        PaidChestButton.IsInteractable = IsAffordable;
        bool isReady = NextVideo <= GameTime.Now;
        RvChestTimerSwitch.State = isReady ? "active" : "cooldown";
        if (!isReady)
        {
            Countdown.Begin(RvCooldownLabel, NextVideo, Refresh);
        }
    }

    public Task OnRvChestClicked() => Open(isRv: true);

    public Task OnPaidChestClicked() => Open(isRv: false);

    /// <summary>One purchase runs at a time, so gems are never spent on two things at once.</summary>
    private async Task Open(bool isRv)
    {
        var given = await ServiceLocator.Purchases.Alone(() => Claim(isRv));
        if (given is null)
        {
            return;
        }

        if (isRv)
        {
            SetFlagCommand.Create(ShopTabContent.kShopBadgeClearFlag, 0).Enqueue().WrapErrors();
        }

        Stats.Count(StatsAction.shop_chest_claimed, (StatsProp.type, isRv ? "rv" : "paid"));
        await ChestOverlayDialog.Display((isRv ? Chests.ShopRvChest : Chests.ShopPaidChest).ChestType, given, systemDialog: false);
        this.Live()?.ViewItem.ContainingDialog?.ReRenderView();
    }

    /// <summary>What was in the chest; null when it stays closed. The whole card can be tapped, also while it waits.</summary>
    private static async Task<IList<Grant>?> Claim(bool isRv)
    {
        if (isRv ? NextVideo > GameTime.Now || !await ShopVideo.Watch(Source) : !IsAffordable)
        {
            return null;
        }

        var result = await ShopChestCommand.Create(isRv, isRoulette: false).Enqueue();
        return result.Successful ? result.GenericGrantsCommandResult.Grants : null;
    }
}
