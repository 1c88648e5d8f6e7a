namespace Studio.Game;

/// <summary>The board of a word level, downloaded when it is needed.</summary>
public sealed partial class WordLevelComponent
{
    /// <summary>Returns the name of a board's file, without the extension.</summary>
    public static string WordLevelToName(string levelId) => "WordLevelData_" + levelId;

    public static EntityTemplate? GetStageForLevel(IEntityTemplateProvider templates, EntityTemplate level) =>
        level.Components?.Derived?.WordLevelStageParent is > 0 and var stage ? templates.GetEntityTemplateById(stage) : null;

    /// <summary>Returns the level's index in its stage, from 0.</summary>
    public static int GetIndexInLevel(IEntityTemplateProvider templates, EntityTemplate level) => Math.Max(0, Find(templates, level).Index);

    /// <summary>Returns the next level of the same stage, or null after the last one.</summary>
    public static EntityTemplate? GetNextLevel(IEntityTemplateProvider templates, EntityTemplate level)
    {
        var (levels, index) = Find(templates, level);
        return index >= 0 && index + 1 < levels.Count ? templates.GetEntityTemplateById(levels[index + 1]) : null;
    }

    public static bool IsLastLevel(IEntityTemplateProvider templates, EntityTemplate level)
    {
        var (levels, index) = Find(templates, level);
        return index == levels.Count - 1;
    }

    /// <summary>Returns how many words are needed for one, two and three stars.</summary>
    public List<int> GetStarThresholds()
    {
        int words = Answers.Count - (PrimaryLayout is { } layout ? layout.Words.Count - layout.NonDisconnectedWordCount : 0);
        return [Part(0.25f), Part(0.5f), Part(0.75f)];

        int Part(float share) => (int)MathF.Ceiling(words * share);
    }

    private static (IList<int> Levels, int Index) Find(IEntityTemplateProvider templates, EntityTemplate level)
    {
        IList<int> levels = GetStageForLevel(templates, level)?.Components?.WordStage?.WordLevels ?? [];
        return (levels, levels.IndexOf(level.EntityTemplateId));
    }
}
