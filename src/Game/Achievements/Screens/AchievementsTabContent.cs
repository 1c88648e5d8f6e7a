using Studio.Engine;

namespace Studio.Game;

/// <summary>The lobby's tab with the daily goals and the achievements.</summary>
public sealed class AchievementsTabContent : BaseHomeTabContent
{
    public AchievementsUI AchievementsUI = null!;
    public ResourceWidget GemWidget = null!;
    public PlayerLevelWidget Level = null!;

    private Player? _player;

    public override int FeatureEtid => KnownETs.FeatureAchievements;

    /// <summary>The tab's button is visible from the start, and explains how to unlock the feature.</summary>
    public override bool HasButton => true;

    /// <summary>The number of goals, tasks and achievements that can be claimed. The chest of the daily tasks counts as one.</summary>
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
        // The tab must be active, because its rows are measured.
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
