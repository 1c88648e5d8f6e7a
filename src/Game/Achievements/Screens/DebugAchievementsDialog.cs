/*
 * Prints totals from the achievements service and lists all templates, active or not, one
 * DebugAchievementsListItem each. Show draws once and then lets a watch redraw everything until
 * the dialog closes, so progress added or claimed through a row shows up without the row
 * refreshing itself.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A list of all achievements for developers, with buttons that add progress and claim rewards.</summary>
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
        // Rows are recycled, so Setup has to overwrite whatever a row showed for its previous
        // template.
        ListContainer.Show(achievements.AllAchievementEts, DebugAchievementsListItemTemplate, (row, template) => row.Setup(template));
    }
}
