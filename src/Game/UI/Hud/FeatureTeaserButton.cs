/*
 * Fills one teaser with a feature's name and its opening hint. FeatureTeaserHUD picks the teaser
 * with the help of FindFeature, then calls Render, or deactivates the button if no teaser is left.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces a feature that is still locked, and when it opens.</summary>
public sealed class FeatureTeaserButton : Component
{
    private const float FadeSeconds = 0.25f;

    public TextLabel FeatureName = null!;
    public TextLabel UnlocksAtLevel = null!;
    public CanvasGroup Container = null!;

    public static FeatureComponent? FindFeature(FeatureTeaser teaser) => GameState.Player.GetEntityTemplateById(teaser.FeatureEtid)?.Components?.Feature;

    public void Render(FeatureTeaser teaser)
    {
        FeatureName.Text = Loc.alize(FindFeature(teaser)?.FeatureName);
        UnlocksAtLevel.Text = teaser.OverrideLevelUnlock > 0 ? Feature.TellOpening(teaser.OverrideLevelUnlock) : Feature.GetLockedHint(teaser.FeatureEtid);
        // The bar renders repeatedly, so only an inactive button fades in; otherwise the fade
        // would restart.
        if (!SceneObject.ActiveSelf)
        {
            SceneObject.SetActive(true);
            Container.Alpha = 0;
            Container.FadeTo(1, FadeSeconds);
        }
    }
}
