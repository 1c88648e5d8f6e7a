namespace Studio.Game;

/// <summary>
/// Checks that every feature with a name or an announcement is listed among the upcoming features, and that all listed features have a name.
/// </summary>
public sealed class TeasedFeatures : ContentRule
{
    /// <summary>Features that are only available in an experiment.</summary>
    private static readonly int[] _unannounced = [KnownETs.FeatureRewardedApp];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        if (content.Find(KnownETs.FeatureTeasers)?.Components.FeatureTeasers is not { } teasers)
        {
            return [];
        }

        var teased = teasers.BasicFeatures.Concat(teasers.AspirationalFeatures).Select(teaser => teaser.FeatureEtid).ToHashSet();
        return from template in content.Templates
               let feature = template.Components.Feature
               where feature is not null && !_unannounced.Contains(template.EntityTemplateId)
               let isTeased = teased.Contains(template.EntityTemplateId)
               let fault = isTeased && feature.FeatureName is null ? "The feature is listed in e_feature_teasers but has no feature_name"
                   : !isTeased && (feature.FeatureName is not null || feature.FeatureUnlockedPrompts.Count > 0) ? "The feature has a feature_name or feature_unlocked_prompts but isn't listed in e_feature_teasers"
                   : null
               where fault is not null
               select Problem(content, template, fault, "components", "feature");
    }
}
