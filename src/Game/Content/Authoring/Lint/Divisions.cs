namespace Studio.Game;

/// <summary>Checks that each division has one entry, and that its required wins for staying, promotion and the championship are consistent.</summary>
public sealed class Divisions : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.ZomperSeasonsTuning != null))
        {
            var divisions = template.Components.ZomperSeasonsTuning.Divisions;
            if (!divisions.Select(entry => entry.Division).Order().SequenceEqual(Enumerable.Range(1, ZomperSeasonsManager.LastDivision)))
            {
                yield return Problem(content, template, "Each division from 1 to 10 has one entry", "components", "zomper_seasons_tuning", "divisions");
            }

            for (int i = 0; i < divisions.Count; i++)
            {
                var entry = divisions[i];
                if (entry.ChampionWins <= Math.Max(entry.PromotionWins, entry.RelegationWins) || entry.ChampionWins > ZomperSeasonsManager.SeasonLength)
                {
                    yield return Problem(content, template, "The champion needs more wins than others, and no more than a season has", "components", "zomper_seasons_tuning", "divisions", i, "champion_wins");
                }

                if (entry.Division == ZomperSeasonsManager.LastDivision && entry.RelegationWins > 0)
                {
                    yield return Problem(content, template, "Nobody falls from the last division", "components", "zomper_seasons_tuning", "divisions", i, "relegation_wins");
                }

                if (entry.Division > 1 && entry.PromotionWins <= entry.RelegationWins)
                {
                    yield return Problem(content, template, "Rising takes more wins than staying", "components", "zomper_seasons_tuning", "divisions", i, "promotion_wins");
                }
            }
        }
    }
}
