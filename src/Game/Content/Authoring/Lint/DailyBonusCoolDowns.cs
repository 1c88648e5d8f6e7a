/*
 * Examines the daily bonus of each template that has one. The private overload yields pairs of a
 * field and a text, and the public Check turns each pair into a problem located at that field
 * below components/daily_bonus. The tests are independent, so one bonus can have several problems,
 * even two for the same field.
 */
namespace Studio.Game;

/// <summary>Checks that each daily bonus has a cooldown that works for its type.</summary>
public sealed class DailyBonusCoolDowns : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let bonus = template.Components.DailyBonus
        where bonus is not null
        from fault in Check(bonus)
        select Problem(content, template, fault.Text, "components", "daily_bonus", fault.Field);

    private static IEnumerable<(string Field, string Text)> Check(DailyBonusSystemComponent bonus)
    {
        // A missing cooldown makes this comparison null == 0, which is false, so only a cooldown
        // that is present without variants is reported.
        if (bonus.ExperimentalCooldown?.Variants.Count == 0)
        {
            yield return ("experimental_cooldown", "experimental_cooldown needs a variant");
        }

        if (bonus.LastClaimCooldown?.Variants.Count == 0)
        {
            yield return ("last_claim_cooldown", "last_claim_cooldown needs a variant");
        }

        // Hours 0 and 23 pass, and 24 is reported. A frequency of 12 is reported even if the hour
        // is valid.
        if (bonus.TimeOfDay is { } time && (time.LocalHour is < 0 or > 23 || time.RewardFrequencyHours != 24))
        {
            yield return ("time_of_day", "time_of_day needs a local_hour from 0 to 23, and a reward_frequency_hours of 24");
        }

        if (bonus.RandomCards is not null && bonus.LastClaimCooldown is not null)
        {
            yield return ("last_claim_cooldown", "A bonus with random_cards can't have a last_claim_cooldown: claiming a card doesn't start it, so players could claim endlessly");
        }

        // Exactly MostSteps steps are accepted, and without a ladder the comparison with null is
        // false.
        if (bonus.RvLadder?.RvRewardLadder.Count > DailyBonusRvLadder.MostSteps)
        {
            yield return ("rv_ladder", $"rv_ladder can have at most {DailyBonusRvLadder.MostSteps} steps");
        }

        // Only the absence of the cooldown counts here; one that is present but has no variants is
        // reported by the earlier test.
        if (bonus.RvLadder is not null && bonus.LastClaimCooldown is null)
        {
            yield return ("rv_ladder", "rv_ladder needs a last_claim_cooldown: with any other, players could claim the free gift endlessly, or never");
        }
    }
}
