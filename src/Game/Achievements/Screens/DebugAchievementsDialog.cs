using Studio.Engine;

namespace Studio.Game;

/// <summary>For developers: all achievements as they stand, each with a way to bring it on and to claim it.</summary>
public sealed class DebugAchievementsDialog : BaseDialog
{
    public TextLabel TextTemplate = null!;
    public RecyclingList ListContainer = null!;
    public DebugAchievementsListItem DebugAchievementsListItemTemplate = null!;

    private Player? _player;

    public static void Display() => ServiceLocator.UI.ShowDialog(new DebugAchievementsDialogParams());

    protected override void Show()
    {
        _player = GameState.Player;
        AchievementScoredModelEvent.Subscribe(_player, AchievementUpdated);
        AchievementTierClaimedModelEvent.Subscribe(_player, AchievementUpdated);
        GroupAchievementActivatedModelEvent.Subscribe(_player, AchievementUpdated);
        GroupAchievementClearedModelEvent.Subscribe(_player, AchievementUpdated);
        RefreshUI();
    }

    protected override void BeforeClose() => Unsubscribe();

    protected override void OnDestroy()
    {
        Unsubscribe();
        base.OnDestroy();
    }

    private void Unsubscribe()
    {
        if (_player is not null)
        {
            AchievementScoredModelEvent.Unsubscribe(_player, AchievementUpdated);
            AchievementTierClaimedModelEvent.Unsubscribe(_player, AchievementUpdated);
            GroupAchievementActivatedModelEvent.Unsubscribe(_player, AchievementUpdated);
            GroupAchievementClearedModelEvent.Unsubscribe(_player, AchievementUpdated);
            _player = null;
        }
    }

    private void AchievementUpdated(ModelEvent evt) => RefreshUI();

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
