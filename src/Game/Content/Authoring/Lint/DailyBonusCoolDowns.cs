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
        if (bonus.ExperimentalCooldown?.Variants.Count == 0)
        {
            yield return ("experimental_cooldown", "experimental_cooldown needs a variant");
        }

        if (bonus.LastClaimCooldown?.Variants.Count == 0)
        {
            yield return ("last_claim_cooldown", "last_claim_cooldown needs a variant");
        }

        if (bonus.TimeOfDay is { } time && (time.LocalHour is < 0 or > 23 || time.RewardFrequencyHours != 24))
        {
            yield return ("time_of_day", "time_of_day opens every 24 hours, at an hour from 0 to 23");
        }

        if (bonus.RandomCards is not null && bonus.LastClaimCooldown is not null)
        {
            yield return ("last_claim_cooldown", "Cards don't count their last claim: they would pay without end");
        }

        if (bonus.RvLadder?.RvRewardLadder.Count > DailyBonusRvLadder.MostSteps)
        {
            yield return ("rv_ladder", $"The ladder of gifts has room for {DailyBonusRvLadder.MostSteps} steps");
        }

        if (bonus.RvLadder is not null && bonus.LastClaimCooldown is null)
        {
            yield return ("rv_ladder", "The free gift needs a last_claim_cooldown: any other pays without end, or never");
        }
    }
}
