/*
 * Treats templates as a graph and reports those that can reach themselves. One search serves both
 * kinds of cycle, and only the function that lists a template's direct references differs. The
 * references of the whole library are collected first, then a breadth-first search starts from
 * each template of the content. Each of these that is part of a ring gets its own problem, with
 * the names starting from itself.
 */
namespace Studio.Game;

/// <summary>Checks for cycles: a feature must not depend on its own unlocking, and a loot table must not contain itself.</summary>
public sealed class Rings : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        FindIn(content, "feature", "The feature requires itself to be unlocked", FindFeatures)
            .Concat(FindIn(content, "loot_table", "The loot table contains itself", FindTables));

    private IEnumerable<ContentProblem> FindIn(AuthoredContent content, string component, string text, Func<EntityTemplate, IEnumerable<int>> find)
    {
        var next = content.Library.EntityTemplates.Values.ToDictionary(template => template.EntityTemplateId, template => find(template).ToList());
        foreach (var template in content.Templates)
        {
            if (FindWayBack(template.EntityTemplateId, next) is { } ring)
            {
                string names = string.Join(" > ", ring.Select(id => content.Library.IdToName[id]));
                yield return Problem(content, template, $"{text}: {names}", "components", component);
            }
        }
    }

    /// <summary>Returns the shortest cycle from a template back to itself, or null if there is none.</summary>
    private static List<int>? FindWayBack(int start, Dictionary<int, List<int>> next)
    {
        var seen = new HashSet<int>();
        // Each entry is a whole path from the start. For 1 > 2 > 3 > 1, the queue holds [1], then
        // [1, 2], then [1, 2, 3], and the result is [1, 2, 3, 1]. Shorter paths leave the queue
        // first, so the first hit is the shortest.
        var ways = new Queue<List<int>>([[start]]);
        while (ways.TryDequeue(out var way))
        {
            foreach (int id in next.GetValueOrDefault(way[^1]) ?? [])
            {
                if (id == start)
                {
                    return [.. way, id];
                }

                // Queuing each id only once ends the search even if it meets a cycle that the
                // start isn't part of.
                if (seen.Add(id))
                {
                    ways.Enqueue([.. way, id]);
                }
            }
        }

        return null;
    }

    private static IEnumerable<int> FindFeatures(EntityTemplate template) =>
        template.Components.Feature?.Requirements is { } set ? FindFeatures(set.Visible.Concat(set.Unlock)) : [];

    /// <summary>
    /// Other requirements can contain nested ones, so these are searched at any depth.
    /// </summary>
    private static IEnumerable<int> FindFeatures(IEnumerable<Requirement> requirements) => requirements.SelectMany(requirement =>
        requirement.RequirementType == RequirementType.FeatureUnlockedRequirement ? [requirement.CheckSubjectId] : FindFeatures(requirement.SubRequirements));

    private static IEnumerable<int> FindTables(EntityTemplate template) =>
        from roll in template.Components.LootTable?.Rolls ?? []
        from outcome in roll.Outcomes
        from grant in outcome.Grants
        where grant.GrantType == GrantType.LootTableGrant
        select grant.GrantSubjectId;
}
