namespace Studio.Game;

/// <summary>A daily bonus with a cool-down says how long it is.</summary>
public sealed class DailyBonusCoolDowns : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let bonus = template.Components.DailyBonus
        let policy = bonus?.ExperimentalCooldown != null ? "experimental_cooldown" : "last_claim_cooldown"
        let variants = bonus?.ExperimentalCooldown?.Variants ?? bonus?.LastClaimCooldown?.Variants
        where variants?.Count == 0
        select Problem(content, template, $"{policy} needs a variant", "components", "daily_bonus", policy);
}
