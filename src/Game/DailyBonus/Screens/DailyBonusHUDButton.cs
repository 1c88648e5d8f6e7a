namespace Studio.Game;

/// <summary>The button of a daily bonus in the list of gifts. It shows whether the bonus is free, costs a video, or isn't available yet.</summary>
public sealed class DailyBonusHUDButton : FeatureBarButton
{
    /// <summary>True for the free gift with its ladder of videos, false for the daily cards.</summary>
    public bool IsLadder;

    /// <summary>"free", "claimable" or "cooldown".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>The time until the next claim.</summary>
    public TextLabel CollectInLabel = null!;

    private bool _hasLoggedEligible;

    public override int FeatureEtid => IsLadder ? KnownETs.DailyBonusRvLadder : KnownETs.DailyBonusCards;

    public override bool HasNews => Manager.HasClaimableFreeReward(FeatureEtid, GameTime.Now);

    /// <summary>True if everything has been claimed until the next period.</summary>
    public override bool IsResting => !Manager.HasClaimableReward(FeatureEtid, GameTime.Now);

    protected override int BadgeCount => Manager.GetNumClaimableRewards(FeatureEtid, GameTime.Now);

    private static DailyBonusManager Manager => GameState.Player.DailyBonusManager;

    public override bool CanShow() =>
        GameState.Player.GetEntityTemplateById(FeatureEtid)?.Components?.DailyBonus is { } bonus
        && ServiceLocator.Requirements.CheckVisibleAndUnlocked(bonus, GameState.Player, GameTime.Now);

    public override void Render()
    {
        base.Render();
        var now = GameTime.Now;
        // While a dialog is open, the state must not change: an open dialog has to grant the cards that it shows.
        if (!ServiceLocator.UI.IsDialogOpen && Manager.DailyBonusUpdateRequired(FeatureEtid, now))
        {
            UpdateDailyBonusStateCommand.Create(FeatureEtid).Enqueue().WrapErrors();
        }

        string state = HasNews ? "free" : IsResting ? "cooldown" : "claimable";
        StateSwitch.State = state;
        Countdown.Begin(CollectInLabel, now + Manager.TimeUntilClaimable(FeatureEtid, now));
        if (!_hasLoggedEligible && state != "cooldown")
        {
            _hasLoggedEligible = true;
            Stats.Count(StatsAction.daily_bonus_eligible);
        }
    }

    public override async Task OnClicked()
    {
        if (IsResting)
        {
            string time = StringUtils.FormatTime(Manager.TimeUntilClaimable(FeatureEtid, GameTime.Now), int.MaxValue);
            await AlertDialog.Display(
                Loc.alize(LocalizationSheet.IaplocalizationSheet, "daily_bonus_cooldown_header"),
                Loc.alize(LocalizationSheet.IaplocalizationSheet, "daily_bonus_cooldown_body", "time", time),
                systemLayer: true);
            return;
        }

        Stats.Count(StatsAction.daily_bonus_claim);
        await (IsLadder
            ? DailyBonusRvLadderDialog.Display(FeatureEtid)
            : DailyBonusRandomCardsDialog.Display(FeatureEtid, ServiceLocator.UXScripts.IsScriptActive));
    }
}
