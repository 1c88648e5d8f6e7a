namespace Studio.Game;

/// <summary>
/// Checks that seasonal achievements start at the same moment for all players, on a date that exists every year, and don't have more tiers than
/// chests.
/// </summary>
public sealed class Seasons : ContentRule
{
    private const int Chests = 3;

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.SeasonalAchievement != null))
        {
            var season = template.Components.SeasonalAchievement;
            if (season.StartDate is not { Type: DateType.Utc } start || (season.RepeatYearly && start is { Month: 2, Day: 29 }))
            {
                yield return Problem(content, template, "start_date must be in UTC, and not February 29 if the season repeats yearly", "components", "seasonal_achievement");
            }

            if (season.EventType == SeasonalAchievementEventType.Leaderboard)
            {
                yield return Problem(content, template, "Seasons with a leaderboard aren't supported, because no card shows the player's place", "components", "seasonal_achievement");
            }

            if (template.Components is not { Feature: not null, Achievement: { TierReset: false, Tiers.Count: <= Chests } })
            {
                yield return Problem(content, template, $"A season needs the components feature and achievement, with at most {Chests} tiers and without tier_reset", "components");
            }
        }
    }
}
