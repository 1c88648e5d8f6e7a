using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab of the lobby with the goals of the day and the achievements.</summary>
public sealed class AchievementsTabContent : BaseHomeTabContent
{
    public AchievementsUI AchievementsUI = null!;
    public ResourceWidget GemWidget = null!;
    public PlayerLevelWidget Level = null!;

    private Player? _player;

    public override int FeatureEtid => KnownETs.FeatureAchievements;

    /// <summary>Its button stands in the bar from the start, and tells what opens it.</summary>
    public override bool HasButton => true;

    /// <summary>How many goals, tasks and achievements can be collected. The tasks' chest counts as one.</summary>
    public override int News => ServiceLocator.Achievements is { IsEnabled: true } achievements
        ? achievements.GetNumClaimableAchievements() + (DailyTasks.Get().IsChestDue ? 1 : 0)
        : 0;

    public override void Init(TabButton button)
    {
        base.Init(button);
        AchievementsUI.XpTarget = Level.Level.Transform;
        AchievementsUI.OnAchievementClaimed = OnAchievementClaimed;
    }

    public override void Display()
    {
        // The rows are measured where they stand.
        SceneObject.SetActive(true);
        GemWidget.Init(KnownETs.Gems);
        Level.Render();
        AchievementsUI.Display();
        base.Display();
        AchievementsManager.LogViewScreenStats("tab");
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { AchievementsTabShown = new() });
        if (AchievementsTutorialDialog.ShouldDisplay())
        {
            AchievementsTutorialDialog.Display();
        }
    }

    public override void Hide()
    {
        base.Hide();
        AchievementsUI.Unsubscribe();
    }

    public override void Subscribe()
    {
        base.Subscribe();
        _player = GameState.Player;
        AchievementGroupRewardClaimedModelEvent.Subscribe(_player, OnExperience);
    }

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        if (_player is not null)
        {
            AchievementGroupRewardClaimedModelEvent.Unsubscribe(_player, OnExperience);
            _player = null;
        }
    }

    private void OnExperience(ModelEvent evt) => Level.Render();

    private async Task OnAchievementClaimed()
    {
        Level.Live()?.Render();
        await LevelUpDialog.DisplayIfDue();
    }

    private void OnHelpClicked() => AchievementsTutorialDialog.Display();
}
