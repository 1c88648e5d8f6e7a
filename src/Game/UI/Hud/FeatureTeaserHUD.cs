using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells in the feature bar what opens next: the next of the features that everybody gets soon, and the next of those to look forward to.</summary>
public sealed class FeatureTeaserHUD : Component
{
    public FeatureTeaserButton PrimaryButton = null!;
    public FeatureTeaserButton AspirationButton = null!;

    /// <summary>Looks anew at what is still to come.</summary>
    public void UpdateButtons()
    {
        var teasers = GameState.Player.GetEntityTemplateById(KnownETs.FeatureTeasers)?.Components?.FeatureTeasers;
        Show(PrimaryButton, teasers?.BasicFeatures);
        Show(AspirationButton, teasers?.AspirationalFeatures);
        SceneObject.SetActive(PrimaryButton.SceneObject.ActiveSelf || AspirationButton.SceneObject.ActiveSelf);
    }

    private static void Show(FeatureTeaserButton button, IEnumerable<FeatureTeaser>? teasers)
    {
        if (teasers?.FirstOrDefault(teaser => FeatureTeaserButton.FindFeature(teaser) is { } feature && !ServiceLocator.Requirements.CheckUnlock(feature)) is { } next)
        {
            button.Render(next);
        }
        else
        {
            button.SceneObject.SetActive(false);
        }
    }
}
