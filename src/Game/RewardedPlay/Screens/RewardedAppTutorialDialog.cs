namespace Studio.Game;

/// <summary>Introduces rewarded play once: shows how much the player can earn, and then starts the tutorial.</summary>
public sealed class RewardedAppTutorialDialog : BaseDialog<RewardedAppTutorialDialogParams>
{
    private const string SeenFlag = "rewarded_app_tutorial_seen";

    /// <summary>The amount to advertise, in US cents, to players who are paid by the revenue they generate.</summary>
    private const int LTVPayoutsPennies = 5000;

    public TextLabel ValueText = null!;

    public static bool ShouldDisplay() =>
        Feature.IsUnlocked(KnownETs.FeatureRewardedApp) && GameState.RewardedUser is not null && GameState.Player.GetFlag(SeenFlag, 0) == 0;

    public static Task Display() => new RewardedAppTutorialDialogParams().Open();

    protected override void Show()
    {
        Stats.Count(StatsAction.gp_intro_dialog);
        var me = GameState.RewardedUser!;
        int pennies = me.HasOffers
            ? GameState.RewardedAppCatalog!.Apps.SelectMany(app => app.VisibleOffers).Where(me.CanComplete).Sum(offer => offer.Pennies)
            : LTVPayoutsPennies;
        ValueText.Text = Loc.alize("rewarded_intro_value", "amount", StringUtils.FormatDollars(pennies));
    }

    protected override void AfterClose()
    {
        SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.RewardedAppIntroContext);
    }
}
