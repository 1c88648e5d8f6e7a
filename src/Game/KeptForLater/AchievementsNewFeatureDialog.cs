namespace Studio.Game;

/// <summary>Announces achievements, once, and leads there.</summary>
public sealed class AchievementsNewFeatureDialog : BaseDialog
{
    internal const string SeenFlag = "has_seen_achievements_new_feature";

    /// <summary>New players are led there by a tutorial instead.</summary>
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
