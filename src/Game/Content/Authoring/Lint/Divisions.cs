/*
 * Tests the division table of each template that tunes seasons, first as a whole and then entry by
 * entry. The table test only concerns which divisions are listed, so the entry tests still run
 * after it fails. Entry tests choose their limits by the entry's Division, but report its index in
 * the list, because the two needn't agree.
 */
namespace Studio.Game;

/// <summary>Checks that each division has one entry, and that its required wins for staying, promotion and the championship are consistent.</summary>
public sealed class Divisions : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.ZomperSeasonsTuning != null))
        {
            var divisions = template.Components.ZomperSeasonsTuning.Divisions;
            // Sorting first lets the entries stand in any order. A gap, a duplicate or a number
            // out of range breaks the equality: 1, 2, 2, 4 differs from 1, 2, 3, 4.
            if (!divisions.Select(entry => entry.Division).Order().SequenceEqual(Enumerable.Range(1, ZomperSeasonsManager.LastDivision)))
            {
                yield return Problem(content, template, "Each division from 1 to 10 needs exactly one entry", "components", "zomper_seasons_tuning", "divisions");
            }

            for (int i = 0; i < divisions.Count; i++)
            {
                var entry = divisions[i];
                // With promotion at 5 and relegation at 3, champion_wins of 5 is reported, while 6
                // passes if the season is that long.
                if (entry.ChampionWins <= Math.Max(entry.PromotionWins, entry.RelegationWins) || entry.ChampionWins > ZomperSeasonsManager.SeasonLength)
                {
                    yield return Problem(content, template, $"champion_wins must be higher than promotion_wins and relegation_wins, and at most {ZomperSeasonsManager.SeasonLength}", "components", "zomper_seasons_tuning", "divisions", i, "champion_wins");
                }

                if (entry.Division == ZomperSeasonsManager.LastDivision && entry.RelegationWins > 0)
                {
                    yield return Problem(content, template, "relegation_wins must be 0 in the last division, because there is none below it", "components", "zomper_seasons_tuning", "divisions", i, "relegation_wins");
                }

                // Division 1 is exempt, so both values may be 0 there. Elsewhere equal values are
                // reported, which means that the last division, whose relegation_wins must be 0,
                // needs promotion_wins above 0.
                if (entry.Division > 1 && entry.PromotionWins <= entry.RelegationWins)
                {
                    yield return Problem(content, template, "promotion_wins must be higher than relegation_wins", "components", "zomper_seasons_tuning", "divisions", i, "promotion_wins");
                }
            }
        }
    }
}
