namespace Studio.Game;

/// <summary>Shows the list of achievements in a dialog on the home screen.</summary>
public sealed class AchievementsDialog : BaseDialog
{
    public AchievementsUI AchievementsUI = null!;

    public static void Display() => ServiceLocator.UI.ShowDialog(new AchievementsDialogParams());

    protected override void Show()
    {
        AchievementsUI.Display();
        AchievementsManager.LogViewScreenStats("feature_bar");
        if (AchievementsTutorialDialog.ShouldDisplay())
        {
            AchievementsTutorialDialog.Display();
        }
    }

    protected override void BeforeClose() => AchievementsUI.Unsubscribe();
}
