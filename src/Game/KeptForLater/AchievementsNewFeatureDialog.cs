namespace Studio.Game;

/// <summary>Announces the achievements feature once, with a button that opens it.</summary>
public sealed class AchievementsNewFeatureDialog : BaseDialog
{
    internal const string SeenFlag = "has_seen_achievements_new_feature";

    /// <summary>Returns false if a tutorial will introduce the feature instead.</summary>
    public static bool ShouldDisplay() => Feature.IsUnlocked(KnownETs.FeatureAchievements)
        && GameState.Player.GetFlag(SeenFlag, 0) == 0
        && !ServiceLocator.UXScripts.HasUpcomingScript(UxScriptContext.LobbyScreenContextAchievements);

    public static void Display() => ServiceLocator.UI.ShowDialog(new AchievementsNewFeatureDialogParams());

    protected override void Show() => SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();

    private void OnOpenClicked()
    {
        Close();
        LobbyScreenView.Current?.AchievementsTabButton?.OnClicked();
    }
}
