/*
 * Compares the names and links that authors wrote with those that follow from the numbers. The
 * expected name is built from the id in the component, and the expected neighbours are the ones
 * that ContentSet stored in Derived, so the derivations must be done before this rule runs. A
 * wrong name hides wrong neighbours, because a template gets one problem at most.
 */
namespace Studio.Game;

/// <summary>
/// Checks that word levels, stages and regions are named after their numbers, and that levels and stages refer to their neighbours.
/// </summary>
public sealed class WordStages : ContentRule
{
    /// <summary>
    /// The first component present decides the name, in the order level, stage, region. Templates
    /// with none of them get null and are skipped.
    /// </summary>
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let component = template.Components
        let name = component.WordLevelReference is { } level ? WordLevelReferenceComponent.WordLevelToName(level.LevelId)
            : component.WordStage is { } stage ? WordStageComponent.IdToEtid(stage.StageId)
            : component.WordRegion is { } region ? WordRegionComponent.IdToEtid(region.RegionId)
            : null
        where name is not null
        let mistake = content.Library.IdToName[template.EntityTemplateId] != name ? $"The name doesn't match the number: it must be {name}"
            : !KnowsNeighbours(component) ? "The id of its stage, or of the previous or next one, is wrong"
            : null
        where mistake is not null
        select Problem(content, template, mistake, "components");

    /// <summary>
    /// The derived values are 0 where there is no neighbour, so the first level must have a
    /// PrevLevelId of 0 and the last a NextLevelId of 0. Regions have no links to compare and pass.
    /// </summary>
    private static bool KnowsNeighbours(ComponentSet component)
    {
        var derived = component.Derived;
        return component switch
        {
            { WordLevelReference: { } level } =>
                (level.StageId, level.PrevLevelId, level.NextLevelId) == (derived.WordLevelStageParent, derived.PrevWordLevelId, derived.NextWordLevelId),
            { WordStage: { } stage } => (stage.PrevStageId, stage.NextStageId) == (derived.PrevStageId, derived.NextWordStageId),
            _ => true,
        };
    }
}
