/*
 * Tests each pick-a-prize game as a whole, then each of its stages. FindFault returns the text of
 * the first fault in a stage, or null, and Check adds the position of the stage. A stage therefore
 * has at most one problem at a time, and mending it can reveal the next.
 */
namespace Studio.Game;

/// <summary>Checks that the buttons of a pick-a-prize stage hide different prizes, and that every player can win them.</summary>
public sealed class PickPrizeStages : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates)
        {
            if (template.Components.PickPrize is not { } game)
            {
                continue;
            }

            // An empty list of stages is reported here, because the loop below then has nothing to
            // examine.
            if (game.Stages.Count == 0 || game.RetryCosts.Count == 0 || game.PlayAgainCosts.Count == 0)
            {
                yield return Problem(content, template, "Pick-a-prize needs stages, retry_costs and play_again_costs", "components", "pick_prize");
            }

            for (int i = 0; i < game.Stages.Count; i++)
            {
                if (FindFault(game.Stages[i]) is { } fault)
                {
                    yield return Problem(content, template, fault, "components", "pick_prize", "stages", i);
                }
            }
        }
    }

    private static string? FindFault(PickPrizeStage stage)
    {
        // A stage without loot gives an empty list, and so counts as having no prizes.
        List<LootTableOutcome> outcomes = [.. stage.Loot?.Rolls.SelectMany(roll => roll.Outcomes) ?? []];
        int prizes = outcomes.SelectMany(outcome => outcome.Grants).DistinctBy(prize => (prize.GrantSubjectId, prize.GrantAmount)).Count();
        int loss = stage.MaxLoseChance > 0 ? 1 : 0;
        // The order decides which text is shown. Take three cards, two different prizes, a
        // possible loss, a jackpot and dice: 2 + 1 is enough to fill the cards, but one card each
        // for prize, jackpot, loss and dice makes 4, which is more than 3.
        return prizes + loss < stage.Cards ? $"There are fewer different prizes than cards ({stage.Cards})"
            : 1 + (stage.Jackpot ? 1 : 0) + loss + (stage.TileChance > 0 ? 1 : 0) > stage.Cards ? "There are too few cards for the prize, the jackpot, the loss and the dice"
            : outcomes.Exists(outcome => outcome.Requirements is not null) ? "Prizes can't have requirements"
            : null;
    }
}
