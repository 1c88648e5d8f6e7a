namespace Studio.Game;

/// <summary>The button in the feature bar that opens the achievements. Its badge shows how many can be claimed.</summary>
public sealed class AchievementsHUDButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureAchievements;

    protected override int BadgeCount => ServiceLocator.Achievements.GetNumClaimableAchievements();

    public override bool CanShow() => ServiceLocator.Achievements.IsEnabled;

    public override Task OnClicked()
    {
        AchievementsDialog.Display();
        return Task.CompletedTask;
    }
}
