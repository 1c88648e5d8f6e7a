namespace Studio.Game;

/// <summary>
/// Checks that the progress bars of rewarded play have segments, an offer, and either a fixed length or the values to calculate one.
/// </summary>
public sealed class EarningsBars : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        from bar in template.Components.RewardedApp?.ProgressiveLtvBars ?? []
        where bar.TurnsPerBarSegment < 1 || bar.RewardedOfferId < 1 || (bar.HasFixedLength ? bar.TotalTurnsInBar < 1 : bar.DesiredLtvMargin <= 0 || bar.DefaultTurnsForBar < 1)
        select Problem(content, template, "A bar needs a rewarded_offer_id, turns_per_bar_segment, and either total_turns_in_bar or both desired_ltv_margin and default_turns_for_bar", "components", "rewarded_app");
}
