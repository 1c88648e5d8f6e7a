using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab of the lobby with the goals of the day and the achievements.</summary>
public sealed class AchievementsTabContent : BaseHomeTabContent
{
    public AchievementsUI AchievementsUI = null!;
    public ResourceWidget GemWidget = null!;
    public PlayerLevelWidget Level = null!;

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
        GemWidget.Init(KnownETs.Coins);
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

    private async Task OnAchievementClaimed()
    {
        Level.Live()?.Render();
        if (LevelUpDialog.HasUnseenLevelUp(out int levelConfigEtid))
        {
            await LevelUpDialog.Display(levelConfigEtid);
        }
    }

    private void OnHelpClicked() => AchievementsTutorialDialog.Display();
}
