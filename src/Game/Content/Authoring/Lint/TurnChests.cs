/*
 * Goes through the tuning list of each template that has one and reports entries whose goal is 0
 * or less or whose grants are empty, with the entry's position in the path so that the problem
 * points at it.
 */
namespace Studio.Game;

/// <summary>Checks that each turn chest has a goal and contents.</summary>
public sealed class TurnChests : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let chests = template.Components.TurnProgressChest?.Tuning
        where chests is not null
        from position in Enumerable.Range(0, chests.Count)
        where chests[position].Goal <= 0 || chests[position].Grants.Count == 0
        select Problem(content, template, "A chest needs a goal and grants", "components", "turn_progress_chest", "tuning", position);
}
