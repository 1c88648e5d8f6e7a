namespace Studio.Game;

public static partial class EntityTemplatePreprocessor
{
    /// <summary>All templates of a compilation with their names and ids.</summary>
    public sealed class ProcessedEntityTemplateSet
    {
        public Dictionary<string, int> NameToId { get; } = new(StringComparer.Ordinal);

        public Dictionary<int, string> IdToName { get; } = [];

        public List<ProcessedEntityTemplate> ProcessedEntityTemplates { get; } = [];
    }
}
