/*
 * Computes derived values, chiefly the neighbours of a word level or stage and the stage that a
 * level belongs to. DeriveAll first collects both kinds into lists and sorts them, since the
 * linking methods read neighbours by position. Results go mostly into the Derived component, which
 * Convert must have set on each template before. The lists are never cleared, so a second run
 * would add templates twice.
 */
namespace Studio.Game;

public sealed partial class ContentSet
{
    private readonly List<EntityTemplate> _WordLevelStages = [];
    private readonly List<EntityTemplate> _WordLevels = [];

    private static int CompareETsByWordLevelStage(EntityTemplate a, EntityTemplate b) =>
        a.Components.WordStage.StageId.CompareTo(b.Components.WordStage.StageId);

    private static int CompareETsByWordLevel(EntityTemplate a, EntityTemplate b) =>
        a.Components.WordLevelReference.LevelId.CompareTo(b.Components.WordLevelReference.LevelId);

    private static void DoResourceDerivations(EntityTemplate template)
    {
        // Without a Resource component the comparison is with null and therefore false. The second
        // check keeps the tag from being added twice.
        if (template.Components.Resource?.InitialValues.Count > 0 && !template.Tags.Contains(EntityTag.ResourceWithIv))
        {
            template.Tags.Add(EntityTag.ResourceWithIv);
        }
    }

    private static void DoTagDerivations(EntityTemplate template)
    {
        if (template.Tags.Contains(EntityTag.Abstract))
        {
            template.Components.Derived.IsAbstract = true;
        }
    }

    private void PrepareETForDerivations(EntityTemplate template)
    {
        if (template.Components.WordStage != null)
        {
            _WordLevelStages.Add(template);
        }

        if (template.Components.WordLevelReference != null)
        {
            _WordLevels.Add(template);
        }
    }

    /// <summary>Fills in what follows from the templates as a whole.</summary>
    private void DeriveAll()
    {
        foreach (var template in EntityTemplates.Values)
        {
            PrepareETForDerivations(template);
        }

        _WordLevelStages.Sort(CompareETsByWordLevelStage);
        _WordLevels.Sort(CompareETsByWordLevel);
        foreach (var template in EntityTemplates.Values)
        {
            DoResourceDerivations(template);
            DoTagDerivations(template);
        }

        DoWordLevelDerivations();
        DoWordStageDerivations();
    }

    private void DoWordLevelDerivations()
    {
        // Maps the template id of a level, not its LevelId, to the id of its stage. If two stages
        // list a level, TryAdd keeps the first one met. A level that no stage lists gets 0 below.
        var stages = new Dictionary<int, int>();
        foreach (var stage in EntityTemplates.Values.Where(t => t.Components.WordStage != null))
        {
            foreach (int level in stage.Components.WordStage.WordLevels)
            {
                stages.TryAdd(level, stage.EntityTemplateId);
            }
        }

        for (int i = 0; i < _WordLevels.Count; i++)
        {
            var derived = _WordLevels[i].Components.Derived;
            derived.WordLevelStageParent = stages.GetValueOrDefault(_WordLevels[i].EntityTemplateId);
            derived.NextWordLevelId = IdAt(_WordLevels, i + 1);
            derived.PrevWordLevelId = IdAt(_WordLevels, i - 1);
        }
    }

    private void DoWordStageDerivations()
    {
        for (int i = 0; i < _WordLevelStages.Count; i++)
        {
            var derived = _WordLevelStages[i].Components.Derived;
            derived.NextWordStageId = IdAt(_WordLevelStages, i + 1);
            derived.PrevStageId = IdAt(_WordLevelStages, i - 1);
        }
    }

    /// <summary>
    /// Returns 0 where there is no neighbour. With the sorted ids 40, 10 and 25, the first gets 0
    /// as previous and 10 as next, and the last gets 0 as next.
    /// </summary>
    private static int IdAt(List<EntityTemplate> templates, int position) =>
        position >= 0 && position < templates.Count ? templates[position].EntityTemplateId : 0;
}
