using Studio.Engine;

namespace Studio.Game;

/// <summary>A feature that is still to come, and when it opens.</summary>
public sealed class FeatureTeaserButton : Component
{
    private const float FadeSeconds = 0.25f;

    public TextLabel FeatureName = null!;
    public TextLabel UnlocksAtLevel = null!;
    public CanvasGroup Container = null!;

    public static FeatureComponent? FindFeature(FeatureTeaser teaser) => GameState.Player.GetEntityTemplateById(teaser.FeatureEtid)?.Components?.Feature;

    /// <summary>Gives the level at which the feature opens; 0 where no level opens it.</summary>
    public static int GetUnlockLevel(FeatureTeaser teaser) => teaser.OverrideLevelUnlock > 0
        ? teaser.OverrideLevelUnlock
        : FindFeature(teaser)?.Requirements?.Unlock.FirstOrDefault(requirement => requirement.RequirementType == RequirementType.TotalLevelsCompletedRequirement) is { } levels
            ? levels.CheckAmount + 1
            : 0;

    public void Render(FeatureTeaser teaser)
    {
        FeatureName.Text = Loc.alize(FindFeature(teaser)?.FeatureName);
        UnlocksAtLevel.Text = GetUnlockLevel(teaser) is > 0 and var level
            ? Loc.alize("feature_unlocks_at", "levelNum", StringUtils.FormatNumber(level))
            : Loc.alize("feature_unlocks_soon");
        if (!SceneObject.ActiveSelf)
        {
            SceneObject.SetActive(true);
            Container.Alpha = 0;
            Container.FadeTo(1, FadeSeconds);
        }
    }
}
