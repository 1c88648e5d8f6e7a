namespace Studio.Game;

/// <summary>Explains achievements. It opens automatically on the first visit, and later with the help button.</summary>
public sealed class AchievementsTutorialDialog : BaseDialog
{
    private const string SeenFlag = "has_seen_achievements_tutorial";

    public TextLabel CountsText = null!;

    /// <summary>False while the tutorial of another feature is active.</summary>
    public static bool ShouldDisplay() =>
        GameState.Player.GetFlag(SeenFlag, 0) == 0 && ServiceLocator.UXScripts.ActiveScript?.EntityTemplateId != KnownETs.RewardedAppFtue;

    public static void Display() => ServiceLocator.UI.ShowDialog(new AchievementsTutorialDialogParams());

    protected override void Show()
    {
        CountsText.Text = Loc.alize(LocalizationSheet.Achievements, GameState.Player.GetFlag(SeenFlag, 0) == 0 ? "tutorial_from_now" : "tutorial_1");
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(SeenFlag, 1), SetFlagCommand.Create(AchievementsNewFeatureDialog.SeenFlag, 1)).WrapErrors();
    }
}
