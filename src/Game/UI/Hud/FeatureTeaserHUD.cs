using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces in the feature bar what opens next: the next basic feature, and the next feature to look forward to.</summary>
public sealed class FeatureTeaserHUD : Component
{
    public FeatureTeaserButton PrimaryButton = null!;
    public FeatureTeaserButton AspirationButton = null!;

    /// <summary>True if all announced features are unlocked.</summary>
    public static bool IsAllOpen => (FindNext(Teasers?.BasicFeatures) ?? FindNext(Teasers?.AspirationalFeatures)) is null;

    private static FeatureTeaserComponent? Teasers => GameState.Player.GetEntityTemplateById(KnownETs.FeatureTeasers)?.Components?.FeatureTeasers;

    /// <summary>Updates the announced features.</summary>
    /// <param name="places">Maximum number of teasers to show.</param>
    public void UpdateButtons(int places)
    {
        FeatureTeaser?[] next = [.. new[] { FindNext(Teasers?.BasicFeatures), FindNext(Teasers?.AspirationalFeatures) }.Where(teaser => teaser is not null).Take(places)];
        Show(PrimaryButton, next.ElementAtOrDefault(0));
        Show(AspirationButton, next.ElementAtOrDefault(1));
        SceneObject.SetActive(next.Length > 0);
    }

    private static FeatureTeaser? FindNext(IEnumerable<FeatureTeaser>? teasers) =>
        teasers?.FirstOrDefault(teaser => FeatureTeaserButton.FindFeature(teaser) is { } feature && !ServiceLocator.Requirements.CheckUnlock(feature));

    private static void Show(FeatureTeaserButton button, FeatureTeaser? teaser)
    {
        if (teaser is not null)
        {
            button.Render(teaser);
        }
        else
        {
            button.SceneObject.SetActive(false);
        }
    }
}
