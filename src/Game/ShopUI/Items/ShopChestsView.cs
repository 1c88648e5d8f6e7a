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

    private bool _isOpening;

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

    private async Task Open(bool isRv)
    {
        if (_isOpening)
        {
            return;
        }

        _isOpening = true;
        try
        {
            if (isRv ? await ShopVideo.Watch(Source) : IsAffordable)
            {
                await Claim(isRv);
            }
        }
        finally
        {
            _isOpening = false;
        }
    }

    private async Task Claim(bool isRv)
    {
        string chest = (isRv ? Chests.ShopRvChest : Chests.ShopPaidChest).ChestType;
        var result = await ShopChestCommand.Create(isRv, isRoulette: false).Enqueue();
        if (result.Successful)
        {
            Stats.Count(StatsAction.shop_chest_claimed, (StatsProp.type, isRv ? "rv" : "paid"));
            await ChestOverlayDialog.Display(chest, result.GenericGrantsCommandResult.Grants, systemDialog: false);
        }

        this.Live()?.ViewItem.ContainingDialog?.ReRenderView();
    }
}
