/*
 * Fills in values that authors don't write: a tag for resources, the abstract flag, and the links
 * between word levels and stages. PrepareAllDerivations collects the levels and stages into the
 * lists and the map below and sorts them by number; DoDerivations then reads the neighbours from
 * those lists. It must therefore run second, and both need EntityTemplates to be filled. The
 * fields are never cleared, so preparing twice would list each level and stage twice.
 */
namespace Studio.Game;

public sealed partial class ContentSet
{
    private readonly List<EntityTemplate> _WordLevelStages = [];
    private readonly List<EntityTemplate> _WordLevels = [];
    /// <summary>
    /// Maps the template id of a level to the template id of the stage that lists it.
    /// </summary>
    private readonly Dictionary<int, int> _stagesByLevel = [];

    /// <summary>Collects and sorts the word levels and their stages.</summary>
    public void PrepareAllDerivations()
    {
        foreach (var template in EntityTemplates.Values)
        {
            PrepareStageDerivations(template);
            PrepareLevelDerivations(template);
        }

        // The position in the sorted list decides who is previous and next. The order of two
        // templates with the same number isn't defined, because List.Sort isn't stable.
        _WordLevelStages.Sort(CompareETsByWordLevelStage);
        _WordLevels.Sort(CompareETsByWordLevel);
    }

    /// <summary>Calculates the values that are derived from each template and from its position among the others.</summary>
    public void DoDerivations()
    {
        foreach (var template in EntityTemplates.Values)
        {
            DoResourceDerivations(template);
            DoTagDerivations(template);
        }

        DoWordLevelDerivations();
        DoWordStageDerivations();
    }

    private static void DoResourceDerivations(EntityTemplate template)
    {
        // A missing component or an empty list makes the comparison false. The tag is added only
        // if it isn't there yet, so a template that already has it doesn't get it twice.
        if (template.Components.Resource?.InitialValues.Count > 0 && !template.Tags.Contains(EntityTag.ResourceWithIv))
        {
            template.Tags.Add(EntityTag.ResourceWithIv);
        }
    }

    /// <summary>
    /// Writes to Derived without a null check: it relies on ToRecord, which gives each converted
    /// template a DerivedComponent.
    /// </summary>
    private static void DoTagDerivations(EntityTemplate template) =>
        template.Components.Derived.IsAbstract = template.Tags.Contains(EntityTag.Abstract);

    private void PrepareStageDerivations(EntityTemplate template)
    {
        if (template.Components.WordStage is { } stage)
        {
            _WordLevelStages.Add(template);
            foreach (int level in stage.WordLevels)
            {
                // If two stages list the same level, the stage that is visited first keeps it.
                _stagesByLevel.TryAdd(level, template.EntityTemplateId);
            }
        }
    }

    private void PrepareLevelDerivations(EntityTemplate template)
    {
        if (template.Components.WordLevelReference != null)
        {
            _WordLevels.Add(template);
        }
    }

    private void DoWordLevelDerivations()
    {
        for (int i = 0; i < _WordLevels.Count; i++)
        {
            var derived = _WordLevels[i].Components.Derived;
            // A level that no stage lists gets the parent 0.
            derived.WordLevelStageParent = _stagesByLevel.GetValueOrDefault(_WordLevels[i].EntityTemplateId);
            derived.PrevWordLevelId = IdAt(_WordLevels, i - 1);
            derived.NextWordLevelId = IdAt(_WordLevels, i + 1);
        }
    }

    private void DoWordStageDerivations()
    {
        for (int i = 0; i < _WordLevelStages.Count; i++)
        {
            var derived = _WordLevelStages[i].Components.Derived;
            derived.PrevStageId = IdAt(_WordLevelStages, i - 1);
            derived.NextWordStageId = IdAt(_WordLevelStages, i + 1);
        }
    }

    /// <summary>
    /// Only templates with a WordStage enter the sorted list, so the component is never null here.
    /// CompareETsByWordLevel relies on the same rule for levels.
    /// </summary>
    private static int CompareETsByWordLevelStage(EntityTemplate a, EntityTemplate b) =>
        a.Components.WordStage.StageId.CompareTo(b.Components.WordStage.StageId);

    private static int CompareETsByWordLevel(EntityTemplate a, EntityTemplate b) =>
        a.Components.WordLevelReference.LevelId.CompareTo(b.Components.WordLevelReference.LevelId);

    /// <summary>
    /// Gives 0 beyond either end, meaning no neighbour. With the ids 10, 20, 30 the first template
    /// gets 0 and 20, the last 20 and 0.
    /// </summary>
    private static int IdAt(List<EntityTemplate> templates, int position) =>
        position >= 0 && position < templates.Count ? templates[position].EntityTemplateId : 0;
}
