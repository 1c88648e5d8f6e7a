namespace Studio.Game;

/// <summary>Checks that automatically shown prompts have a cooldown.</summary>
public sealed class PlannedPrompts : ContentRule
{
    private static readonly int[] _adverts = [KnownETs.InterstitialAdEtid, KnownETs.FeatureIttInterrupt];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        where InterstitialPlanner.Prompts.Contains(template.EntityTemplateId)

        // This prompt is shown even if its feature is locked, because the feature also unlocks a sign-in method.
        where template.EntityTemplateId == KnownETs.FeatureFacebookConnect
            || template.Components.Feature?.Requirements?.Unlock.Any(requirement => requirement.RequirementType == RequirementType.Unachieveable) != true
        let tuning = template.Components.AdTuning
        let fault = template.Components.Feature is null ? "The prompt needs the component feature; otherwise it is never shown"
            : tuning?.IsForced != true ? "The prompt needs is_forced; otherwise it is shown again and again"
            : !tuning.IsInternal && !_adverts.Contains(template.EntityTemplateId) ? "The prompt needs is_internal; otherwise subscribers never see it"
            : null
        where fault is not null
        select Problem(content, template, fault, "components", "ad_tuning");
}
