namespace Studio.Game;

/// <summary>Checks that each round of a race has a reward, and is long enough for its fastest rival. Otherwise the round would end twice.</summary>
public sealed class Races : ContentRule
{
    /// <summary>The maximum number of rounds that the dialogs can show.</summary>
    private const int MostTiers = 5;

    /// <summary>The random delay of the fastest rival is shorter than this.</summary>
    private const int MostDelayMinutes = 10;

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(template => template.Components.RaceMode is not null))
        {
            foreach (var race in template.Components.RaceMode.Configs)
            {
                if (race.Tiers.Count is 0 or > MostTiers || race.Tiers.Any(tier => tier.Goal <= 0 || tier.Rewards.Count == 0))
                {
                    yield return Problem(content, template, $"A race needs 1 to {MostTiers} rounds, each with a goal and rewards", "components", "race_mode", "configs");
                }
                else if (race.MinsPerGoal <= 0 || ((race.MinsPerGoal * race.Tiers.Max(tier => tier.Goal)) + MostDelayMinutes) * 60 > race.RoundDuration)
                {
                    yield return Problem(content, template, "round_duration is too short for the fastest rival to reach the goal, or mins_per_goal is missing", "components", "race_mode", "configs");
                }
            }
        }
    }
}
