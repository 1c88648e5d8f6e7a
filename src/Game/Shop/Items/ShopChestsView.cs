using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows two chests and the prize wheel: a small chest that costs a video and has a cooldown, and a better one that costs gems.</summary>
public sealed class ShopChestsView : ShopItemViewBase
{
    private const string Source = "shop_chest";

    public SceneObject RvChestContainer = null!;
    public StateSwitch RvChestTypeSwitch = null!;

    /// <summary>"active" or "cooldown".</summary>
    public StateSwitch RvChestTimerSwitch = null!;
    public TextLabel RvCooldownLabel = null!;
    public StateSwitch PaidChestTypeSwitch = null!;
    public Button PaidChestButton = null!;
    public TextLabel PaidChestCostLabel = null!;
    public SceneObject PaidChestContainer = null!;
    public SceneObject RvRouletteContainer = null!;

    /// <summary>"active" or "cooldown".</summary>
    public StateSwitch RvRouletteTimerSwitch = null!;
    public TextLabel RvRouletteCooldownLabel = null!;

    private readonly OneAtATime _taps = new();

    private static TurnProgressChestComponent Chests => ET.Get(KnownETs.FeatureTurnsProgressChest)!.Components.TurnProgressChest;

    public static DateTime NextVideo =>
        GameState.Player.CosmeticsState?.LastShopChestRv?.ToDateTime().AddSeconds(Chests.ShopRvChest.ShopRvCooldownSeconds) ?? default;

    public static DateTime NextWheel =>
        GameState.Player.LastShopRouletteRv?.ToDateTime().AddSeconds(GameState.Player.Tuning.ShopRouletteCooldownSeconds) ?? default;

    private static bool IsAffordable => GameState.Player.GetGems(GameTime.Now) >= Chests.ShopPaidChest.ShopCost;

    public override void Render(ShopViewItem item)
    {
        ViewItem = item;
        RvChestTypeSwitch.State = Chests.ShopRvChest.ChestType;
        PaidChestTypeSwitch.State = Chests.ShopPaidChest.ChestType;
        PaidChestCostLabel.Text = StringUtils.FormatNumber(Chests.ShopPaidChest.ShopCost);
        PaidChestButton.IsInteractable = IsAffordable;
        ShowRest(RvChestTimerSwitch, RvCooldownLabel, NextVideo);

        // In variant 1, players who have never paid see the wheel in place of the paid chest.
        int variant = GameState.Player.GetExperimentVariant(ExperimentNames.RouletteInShop, 0);
        bool hasPaid = GameState.Player.LifetimeSpendCents > 0;
        PaidChestContainer.SetActive(variant != 1 || hasPaid);
        bool canWatch = SpawnRewardedVideo.IsPossible || SkipIts.CanSkip;
        RvChestContainer.SetActive(canWatch);
        RvRouletteContainer.SetActive(canWatch && (variant > 1 || (variant == 1 && !hasPaid)));
        ShowRest(RvRouletteTimerSwitch, RvRouletteCooldownLabel, NextWheel);
    }

    protected override void OnPurseChanged() => Refresh();

    public Task OnRvChestClicked() => Open(isRv: true);

    public Task OnPaidChestClicked() => Open(isRv: false);

    /// <summary>Checks the cooldown again, because the shop may also be open elsewhere and not have been updated.</summary>
    public async Task OnRvRouletteClicked()
    {
        if (NextWheel <= GameTime.Now)
        {
            await _taps.Run(() => PrizeWheelDialog.Display(isShopPrizeWheel: true));
        }

        if (!IsDestroyed)
        {
            Refresh();
        }
    }

    /// <summary>Opens a chest. Only one purchase runs at a time, to prevent gems from being spent twice.</summary>
    private async Task Open(bool isRv)
    {
        var given = isRv ? await ClaimForVideo() : await ServiceLocator.Purchases.Alone(ClaimForGems);
        if (given is null)
        {
            return;
        }

        if (isRv)
        {
            SetFlagCommand.Create(ShopTabContent.kShopBadgeClearFlag, 0).Enqueue().WrapErrors();
            this.Live()?.ViewItem.ContainingDialog?.OnAdLadderInteract();
        }

        Stats.Count(StatsAction.shop_chest_claimed, (StatsProp.type, isRv ? "rv" : "paid"));
        await ChestOverlayDialog.Display((isRv ? Chests.ShopRvChest : Chests.ShopPaidChest).ChestType, given, systemDialog: false);
        this.Live()?.ViewItem.ContainingDialog?.ReRenderView();
    }

    /// <summary>
    /// Returns the contents of the chest, or null if it stays closed. Checks the cooldown, because the whole card can be tapped at any time.
    /// </summary>
    private static async Task<IList<Grant>?> ClaimForVideo()
    {
        using var payment = NextVideo <= GameTime.Now ? await SpawnRewardedVideo.WatchOrSkip(Source) : null;
        return payment is null ? null : await Claim(isRv: true, payment.Commands);
    }

    private static Task<IList<Grant>?> ClaimForGems() => IsAffordable ? Claim(isRv: false) : Task.FromResult<IList<Grant>?>(null);

    private static async Task<IList<Grant>?> Claim(bool isRv, params PlayerCommand[] payment)
    {
        var result = (await PlayerCommand.EnqueueTogether([ShopChestCommand.Create(isRv, isRoulette: false), .. payment]))[0];
        return result.Successful ? result.GenericGrantsCommandResult.Grants : null;
    }

    private void ShowRest(StateSwitch look, TextLabel label, DateTime end)
    {
        bool isReady = end <= GameTime.Now;
        look.State = isReady ? "active" : "cooldown";
        if (!isReady)
        {
            Countdown.Begin(label, end, Refresh);
        }
    }
}
