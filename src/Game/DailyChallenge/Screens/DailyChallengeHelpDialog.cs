/*
 * Records at each opening that the help was seen and, if the parameters ask for the stars, also
 * fills in their time ranges from the tuning.
 */
namespace Studio.Game;

/// <summary>Explains the daily challenge, or its stars.</summary>
public sealed class DailyChallengeHelpDialog : BaseDialog<DailyChallengeHelpDialogParameters>
{
    private const string SeenFlag = "daily_challenge_help_seen";

    public TextLabel? OneStarTimeLabel;
    public TextLabel? TwoStarTimeLabel;
    public TextLabel? ThreeStarTimeLabel;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new DailyChallengeHelpDialogParameters(isMeta: false).Open();

    protected override void Show()
    {
        SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        if (Parameters.IsMeta)
        {
            RenderMetaStarTuning();
        }
    }

    private void RenderMetaStarTuning()
    {
        // Each range starts where the one before it ends. With limits of 60 seconds for three
        // stars and 120 for two, three stars cover 0 to 60, two stars cover 60 to 120, and the
        // text for one star gets only its start, 120.
        var tuning = DailyChallengeManager.Tuning.DailyMetaTuning;
        string start = Write(0);
        string three = Write(tuning.TimeLimit3StarsSeconds);
        string two = Write(tuning.TimeLimit2StarsSeconds);
        ThreeStarTimeLabel.SafeSetText(Loc.alize("daily_challenge_timer_help_time", "time1", start, "time2", three));
        TwoStarTimeLabel.SafeSetText(Loc.alize("daily_challenge_timer_help_time", "time1", three, "time2", two));
        OneStarTimeLabel.SafeSetText(Loc.alize("daily_challenge_timer_help_last_time", "time1", two));
    }

    private static string Write(int seconds) => StringUtils.FormatTimeDigitalTwoParts(TimeSpan.FromSeconds(seconds));
}
