/*
 * Checks prize wheels and scratch cards in one pass over the templates; a template may have both.
 * For each, the basic needs come first, and the sum of the chances is only tested once these are
 * met, through the shared IsWhole. A wheel's wedges are also tested one by one for a grant and a
 * layout.
 */
namespace Studio.Game;

/// <summary>Checks that prize wheels and scratch cards have prizes for every player, and layouts to show them.</summary>
public sealed class PrizeGames : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates)
        {
            if (template.Components.PrizeWheel is { } wheel)
            {
                // A wheel that picks everything in order only uses the first items of each table:
                // with three picks, a table of five contributes three wedges, and the other two
                // aren't checked.
                var wedges = wheel.Tables.SelectMany(table => wheel.PickAllInOrder ? table.Items.Take(wheel.Picks) : table.Items).ToList();
                // Wedges with requirements may be unavailable to some players, so only those
                // without any count towards the two.
                if (wedges.Count(wedge => wedge.Requirements.Count == 0) < 2 || wheel.Picks < 2)
                {
                    yield return Problem(content, template, "A wheel needs at least two picks, and at least two wedges without requirements", "components", "prize_wheel");
                }
                else if (wheel.PickAllInOrder && wedges.TrueForAll(wedge => wedge.Requirements.Count == 0) && !IsWhole(wedges.Select(wedge => wedge.Chance)))
                {
                    // Other wheels have different wedges for each player, so their chances are relative weights.
                    yield return Problem(content, template, "The chances of a wheel's wedges must add up to 1", "components", "prize_wheel", "tables");
                }

                // An empty ItemPrefab is accepted, but a name that is given must lead to a layout.
                // This runs whatever the tests above found.
                foreach (var wedge in wedges.Where(wedge => wedge.Grant is null || (wedge.ItemPrefab.Length > 0 && !HasLayout(wedge.ItemPrefab))))
                {
                    yield return Problem(content, template, $"A wedge has no grant, or its layout doesn't exist: '{wedge.ItemPrefab}'", "components", "prize_wheel");
                }
            }

            // Ends the work for this template, so a check of another component must stand before
            // this line to reach templates without a scratch card.
            if (template.Components.ScratchCard is not { } card)
            {
                continue;
            }

            // Unlike for a wedge, the layout is looked up even if its name is empty.
            if (card.Rewards.Count == 0 || card.Rewards.Any(reward => reward.Grant is null || !HasLayout(reward.RewardPrefab)))
            {
                yield return Problem(content, template, "A scratch card needs rewards, each with a grant and a layout", "components", "scratch_card");
            }
            else if (!IsWhole(card.Rewards.Select(reward => reward.Chance)))
            {
                // Chances of 0.5 and 0.3 get here, whereas 0.5, 0.3 and 0 pass, because the reward
                // with 0 takes the remaining 0.2.
                yield return Problem(content, template, "The chances of a scratch card's rewards must add up to 1", "components", "scratch_card", "rewards");
            }
        }
    }

    /// <summary>Returns whether the chances add up to 1. Prizes with a chance of 0 share the remainder.</summary>
    private static bool IsWhole(IEnumerable<float> chances) =>
        chances.Sum() is var sum && (Math.Abs(sum - 1) < 0.0005 || (sum < 1 && chances.Contains(0)));
}
