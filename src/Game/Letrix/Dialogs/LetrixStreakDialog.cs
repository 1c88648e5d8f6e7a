/*
 * Shows the streak that can be kept and its price, then ends with a payment in coins, a rewarded
 * video or a refusal. Show sets the price and the time of the offer, which the button handlers
 * read later. Both ways to pay lead to Keep, which sends the command and sets the result, while a
 * refusal leaves the result as it was.
 */
namespace Studio.Game;

/// <summary>Offers to restore a streak of words that a lost one has broken.</summary>
public sealed class LetrixStreakDialog : BaseDialog<LetrixStreakDialogParameters>
{
    private const string Source = "letrix_keep_streak";
    private const int CostWithoutTiers = 10;

    /// <summary>"coin", or "w2e" if the player can also pay with a video.</summary>
    public StateSwitch ButtonSwitch = null!;
    public TextLabel KeepStreakLabel = null!;
    public TextLabel StreakAmountLabel = null!;
    public List<TextLabel> CoinCosts = [];

    /// <summary>If two buttons are touched at once, only the first one counts.</summary>
    private readonly OneAtATime _taps = new();

    private int _coinCost;
    private DateTime _offeredOn;

    /// <summary>Returns true if the streak continues.</summary>
    public static Task<bool> Display() => new LetrixStreakDialogParameters().Open();

    protected override void Show()
    {
        var state = GameState.Player.LetrixStreakState;
        // Kept for the acceptance command, which gets the time of the offer, however long the shop
        // or the video takes.
        _offeredOn = GameTime.Now;
        int streak = LetrixKeepStreakCommand.GetKept(state, GameTime.ToLocal(_offeredOn));
        string count = StringUtils.FormatNumber(streak);
        KeepStreakLabel.Text = Loc.alize(state.CurrentStreak > 0 ? "letrix_streak_keep_both" : "letrix_streak_keep", "streak", count);
        StreakAmountLabel.Text = Loc.alize("letrix_streak", "streak", count);
        var tiers = ET.Get(KnownETs.FeatureLetrix)?.Components.LetrixFeature?.KeepStreakCoinCosts;
        // Tiers must be sorted by ascending limit. With limits 5 and 20, a streak of 7 gets the
        // second tier, and so does 30, because the last tier also covers longer streaks.
        var tier = tiers?.FirstOrDefault(t => t.StreakLimit >= streak) ?? tiers?.LastOrDefault();
        _coinCost = tier?.CoinCost ?? CostWithoutTiers;
        CoinCosts.SafeSetText(StringUtils.FormatNumber(_coinCost));
        // Without a tier the comparison is false, so only coins are offered.
        ButtonSwitch.State = tier?.CanW2E == true && SpawnRewardedVideo.CanWatchOrSkip ? "w2e" : "coin";
    }

    private Task OnAcceptCoins() => _taps.Run(async () =>
    {
        if (IsShort)
        {
            await WhileOpen(ShopDialog.Display(ShoppingContext.Coins, Source));
            // The balance is read again, as the player may have bought too little or nothing. The
            // dialog then stays open for another choice.
            if (IsShort)
            {
                return;
            }
        }

        await Keep(_coinCost, []);
    });

    private Task OnAcceptW2E() => _taps.Run(async () =>
    {
        using var payment = await SpawnRewardedVideo.WatchOrSkip(Source);
        if (payment is not null)
        {
            await Keep(0, payment.Commands);
        }
    });

    private Task OnReject() => _taps.Run(() =>
    {
        LetrixKeepStreakCommand.Create(accepted: false, 0).Enqueue().WrapErrors();
        End(accepted: false);
        return Task.CompletedTask;
    });

    private bool IsShort => GameState.Player.GetGems(GameTime.Now) < _coinCost;

    private async Task Keep(int cost, PlayerCommand[] payment)
    {
        // The video's commands travel with the streak command. If the await throws, the result
        // stays unset and the dialog open.
        await PlayerCommand.EnqueueTogether([LetrixKeepStreakCommand.Create(accepted: true, cost, _offeredOn), .. payment]);
        Parameters.Result = true;
        FlyUpText.PlayGeneric(Loc.alize("letrix_streak", "streak", StringUtils.FormatNumber(GameState.Player.LetrixStreakState.CurrentStreak)), delay: 0, system: true).WrapErrors();
        End(accepted: true);
    }

    private void End(bool accepted)
    {
        Stats.Count(StatsAction.view_letrix_streak_pop_up, (StatsProp.accepted, accepted));
        Close();
    }
}
