/*
 * Yields up to three independent problems for a template with a temple component: one for its
 * doors, one for its last pickaxe entry and one for its schedule. A faulty part doesn't hide the
 * others. The method is an iterator, so nothing is checked until the caller enumerates the result.
 */
namespace Studio.Game;

/// <summary>
/// Checks that each door of the temple has a reward, that players can get pickaxes, and that the temple closes before it opens again.
/// </summary>
public sealed class TempleDoors : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(template => template.Components.Temple is not null))
        {
            var temple = template.Components.Temple;
            if (temple.TempleConfigs.Count != TempleBoard.DoorCount || temple.TempleConfigs.Any(door => door.Rewards.Count == 0))
            {
                yield return Problem(content, template, $"The temple needs exactly {TempleBoard.DoorCount} doors, each with rewards", "components", "temple", "temple_configs");
            }

            // An empty list gives null here, which doesn't match the pattern either, so a temple
            // without pickaxe entries is reported too.
            if (temple.PickaxeConfigs.LastOrDefault() is not { Requirements.Count: 0, PickaxeCost: > 0 })
            {
                yield return Problem(content, template, "The last entry of pickaxe_configs needs a pickaxe_cost, and can't have requirements", "components", "temple", "pickaxe_configs");
            }

            // The right side runs only if the pattern matched, so schedule is set there. With a
            // duration of 100, a recur_duration of 100 is reported and 101 passes.
            if (temple.Schedule is not { Duration: > 0 } schedule || schedule.RecurDuration <= schedule.Duration)
            {
                yield return Problem(content, template, "The schedule needs a duration, and a longer recur_duration, so that the temple closes before it opens again", "components", "temple", "schedule");
            }
        }
    }
}
