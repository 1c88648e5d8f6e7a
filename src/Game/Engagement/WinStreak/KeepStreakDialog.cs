using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player keep a broken streak of wins for gems, or for a video where it is a short one.</summary>
public sealed class KeepStreakDialog : BaseDialog<KeepStreakDialogParameters>
{
    private const string ShopSource = "keep-streak";
    private const string VideoSource = "pay-to-keep-streak";

    /// <summary>"small", "medium" or "large", as the price has it.</summary>
    public StateSwitch StreakSwitch = null!;
    public List<TextLabel> StreakText = [];
    public List<TextLabel> CoinCostText = [];
    public SceneObject CoinButtonContainer = null!;
    public SceneObject RvButtonContainer = null!;
    public ResourceWidget GemWidget = null!;

    /// <summary>True when the streak goes on.</summary>
    public static Task<bool> Display(int winStreak) => new KeepStreakDialogParameters { WinStreak = winStreak }.Open();

    protected override void Show()
    {
        GemWidget.Init(KnownETs.Coins);
        int cost = GetCost(out string state);
        StreakSwitch.State = state;
        StreakText.SafeSetText(Parameters.WinStreak.ToString("N0", CultureInfo.CurrentCulture));
        CoinCostText.SafeSetText(cost.ToString(CultureInfo.CurrentCulture));
        bool isForVideo = Feature.IsUnlocked(KnownETs.FeatureKeepStreakRv)
            && ServiceLocator.Ads.IsRewardedVideoAvailable()
            && GameState.Player.WinStreakTuning?.MaxCoinsForRv >= cost;
        RvButtonContainer.SetActive(isForVideo);
        CoinButtonContainer.SetActive(!isForVideo);
    }

    protected override void BeforeClose() =>
        Stats.Count(StatsAction.view_pay_to_keep_streak, (StatsProp.accepted, Parameters.Result), (StatsProp.current_streak, Parameters.WinStreak));

    private int GetCost(out string state) => GameState.Player.GetKeepWinStreakCoinCost(Parameters.WinStreak, out state);

    /// <summary>Whoever has too few gems comes back from the shop to the same question.</summary>
    private async Task OnBuyClicked()
    {
        int cost = GetCost(out _);
        if (GameState.Player.GetCoins(GameTime.Now) < cost)
        {
            await ShopDialog.Display(ShoppingContext.Coins, ShopSource);
            return;
        }

        await Keep(cost);
    }

    private async Task OnRvClicked()
    {
        if (await SpawnRewardedVideo.Spawn(new(VideoSource), VideoSource, "win-streak", Parameters.WinStreak, tryUseSkipIts: true) is { ShouldReward: true })
        {
            await Keep(0);
        }
    }

    private async Task Keep(int cost)
    {
        Parameters.Result = true;
        await KeepStreakCommand.Create(Parameters.WinStreak, cost).Enqueue();
        Close();
    }
}
