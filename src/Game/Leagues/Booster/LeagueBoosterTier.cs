using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a tier of the league booster: its effect, duration and price.</summary>
public sealed class LeagueBoosterTier : Component
{
    private const string ShopSource = "league_booster";

    /// <summary>The states are named after <see cref="LeagueBoosterTierState"/>.</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"w2e" or "coin".</summary>
    public StateSwitch BuyStateSwitch = null!;
    public TextLabel PercentLabel = null!;
    public TextLabel TimeAmountLabel = null!;
    public TextLabel CoinCostLabel = null!;
    public TextLabel? LockedLabel;
    public TextLabel TimeLeftLabel = null!;

    private LeagueBoosterDialog? _dialog;
    private LeagueBooster _tier = null!;
    private int _index;

    private static LeagueBoosterComponent? Tuning => GameState.Player.GetEntityTemplateById(KnownETs.FeatureLeaguesBooster)?.Components?.LeagueBooster;

    /// <summary>The index of the active tier, or -1 if there is none.</summary>
    private static int Running => GameState.Player.LeagueBooster is { } booster && booster.IsRunning(GameTime.Now) ? booster.ActiveTierIndex : -1;

    /// <summary>Returns all tiers with their current states.</summary>
    public static IEnumerable<(LeagueBooster Tier, LeagueBoosterTierState State)> GetTiers()
    {
        int running = Running;
        return (Tuning?.Tiers ?? []).Select((tier, i) => (tier, i == running ? LeagueBoosterTierState.Active
            : i == running + 1 ? LeagueBoosterTierState.Buy
            : i < running ? LeagueBoosterTierState.Inactive
            : LeagueBoosterTierState.Lock));
    }

    /// <param name="dialog">The dialog that contains this view, or null if it is shown on its own.</param>
    /// <param name="index">The tier's index.</param>
    /// <param name="state">The tier's current state.</param>
    /// <param name="previousPercent">The bonus of the tier below, in percent.</param>
    public void Render(LeagueBoosterDialog? dialog, int index, LeagueBooster tier, LeagueBoosterTierState state, int previousPercent)
    {
        (_dialog, _index, _tier) = (dialog, index, tier);
        StateSwitch.State = state.ToString();
        BuyStateSwitch.SetState(state != LeagueBoosterTierState.Buy ? "" : tier.CanActivateRv && SpawnRewardedVideo.IsPossible ? "w2e" : "coin");
        PercentLabel.Text = Loc.alize("league_booster_percent", "percent", StringUtils.FormatNumber(tier.MultiplierPercent));
        var duration = TimeSpan.FromSeconds(tier.DurationSeconds);
        TimeAmountLabel.Text = duration.TotalHours < 1
            ? $"{duration.Minutes} {Loc.alize("minutes")}"
            : $"{(int)duration.TotalHours} {Loc.alize(duration.TotalHours < 2 ? "hour" : "hours")}";
        CoinCostLabel.Text = StringUtils.FormatNumber(tier.CoinCost);
        LockedLabel.SafeSetText(Loc.alize("leagueboostlocked", "boost", StringUtils.FormatNumber(previousPercent)));
        if (state == LeagueBoosterTierState.Active)
        {
            Countdown.Begin(TimeLeftLabel, GameState.Player.LeagueBooster.Expiration.ToDateTime(), RenderOwner);
        }
    }

    /// <summary>Shows the active tier, or the first one if there is none.</summary>
    public void RenderEmbedded()
    {
        int shown = Math.Max(Running, 0);
        if (GetTiers().ElementAtOrDefault(shown) is { Tier: { } tier, State: var state })
        {
            Render(null, shown, tier, state, 0);
        }
    }

    private async Task OnCoinBuyTapped()
    {
        if (await ShopDialog.RequireGems(_tier.CoinCost, ShopSource))
        {
            await Activate(hasWatched: false);
        }
    }

    private async Task OnWatchTapped()
    {
        if (await SpawnRewardedVideo.Watch("leagues_booster", $"league_boost_{_tier.MultiplierPercent}_pct", 1))
        {
            await Activate(hasWatched: true);
        }
    }

    private async Task Activate(bool hasWatched)
    {
        int index = _index;
        await ActivateLeagueBoosterCommand.Create(hasWatched, forceFree: false, 0, index + 1).Enqueue();
        if (Running != index)
        {
            return;
        }

        Stats.Count(StatsAction.boost_activated, (StatsProp.type, $"level_{index + 1}"));
        ServiceLocator.Sound.PlayClip("CashRegister");
        if (IsDestroyed)
        {
            return;
        }

        RenderOwner();
        if (_dialog is null)
        {
            // The next tier is available now.
            await LeagueBoosterDialog.Display("league_button");
            RenderEmbedded();
        }
    }

    private void RenderOwner()
    {
        if (_dialog is not null)
        {
            _dialog.Render();
        }
        else
        {
            RenderEmbedded();
        }
    }
}
