using Studio.Engine;

namespace Studio.Game;

/// <summary>For developers: all achievements as they stand, each with a way to bring it on and to claim it.</summary>
public sealed class DebugAchievementsDialog : BaseDialog
{
    public TextLabel TextTemplate = null!;
    public RecyclingList ListContainer = null!;
    public DebugAchievementsListItem DebugAchievementsListItemTemplate = null!;

    public static void Display() => ServiceLocator.UI.ShowDialog(new DebugAchievementsDialogParams());

    protected override void Show()
    {
        AchievementWatch.Until(Closing, RefreshUI);
        RefreshUI();
    }

    private void RefreshUI()
    {
        var achievements = ServiceLocator.Achievements;
        TextTemplate.Text = $"""
            Is Achievements Unlocked: {achievements.IsEnabled}
            Total Achievements: {achievements.AllAchievementEts.Count}
            Active Achievements: {achievements.GetAllActiveAchievements().Count}
            Claimable Achievements: {achievements.GetNumClaimableAchievements()}
            """;
        ListContainer.Show(achievements.AllAchievementEts, DebugAchievementsListItemTemplate, (row, template) => row.Setup(template));
    }
}
