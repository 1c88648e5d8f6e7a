/*
 * Follows two routes to prizes: from a daily bonus with random cards to the loot table that it
 * names by ID, and from a pick-a-prize game to the loot inside each stage. PrizesOf flattens
 * either table into its grants, and IsFixed tests their type. For cards, the number of different
 * prizes is compared with the number of cards too.
 */
namespace Studio.Game;

/// <summary>
/// Checks that prizes drawn in advance are fixed amounts of resources. Drawing other types would immediately grant tile parts and open card packs,
/// even if the prizes are only shown as alternatives.
/// </summary>
public sealed class FixedPrizes : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        // Needed because cards refer to their table by ID. ToDictionary throws if two templates
        // share an ID.
        var all = content.Templates.ToDictionary(template => template.EntityTemplateId);
        foreach (var template in content.Templates)
        {
            // If the ID leads to no template, or to one without a loot table, both card tests are
            // skipped.
            if (template.Components.DailyBonus?.RandomCards is { } cards && all.GetValueOrDefault(cards.LootTableEntityTemplateId)?.Components.LootTable is { } table)
            {
                var prizes = PrizesOf(table);
                if (!IsFixed(prizes))
                {
                    // Reported at the table's template rather than the bonus, so a table shared by
                    // two bonuses is reported twice.
                    yield return Problem(content, all[cards.LootTableEntityTemplateId], "The loot table is used for cards, so its prizes must be fixed amounts of resources", "components", "loot_table");
                }

                // Prizes with the same subject and amount count once: for three cards, amounts of
                // 100, 100 and 200 of one resource are only two prizes, which is too few.
                if (cards.CardCount < 2 || prizes.DistinctBy(prize => (prize.GrantSubjectId, prize.GrantAmount)).Count() < cards.CardCount)
                {
                    yield return Problem(content, template, "There must be at least two cards, and a different prize for each", "components", "daily_bonus", "random_cards");
                }
            }

            var stages = template.Components.PickPrize?.Stages ?? [];
            for (int i = 0; i < stages.Count; i++)
            {
                // A stage without loot is passed over here.
                if (stages[i].Loot is { } loot && !IsFixed(PrizesOf(loot)))
                {
                    yield return Problem(content, template, "The prizes of a stage must be fixed amounts of resources", "components", "pick_prize", "stages", i);
                }
            }
        }
    }

    private static List<Grant> PrizesOf(LootTableComponent table) => [.. table.Rolls.SelectMany(roll => roll.Outcomes).SelectMany(outcome => outcome.Grants)];

    /// <summary>
    /// True for an empty list as well. For cards, the count test still reports an empty table.
    /// </summary>
    private static bool IsFixed(List<Grant> prizes) => prizes.TrueForAll(prize => prize.GrantType == GrantType.ResourceGrant);
}
