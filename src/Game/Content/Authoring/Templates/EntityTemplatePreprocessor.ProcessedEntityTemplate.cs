namespace Studio.Game;

public static partial class EntityTemplatePreprocessor
{
    /// <summary>One authored template with ids in place of names.</summary>
    public sealed class ProcessedEntityTemplate
    {
        /// <summary>-1 until the id is known.</summary>
        public int EntityTemplateId { get; set; }

        public string EntityTemplateName { get; set; } = "";

        /// <summary>What the file says, untouched by what the template inherits later.</summary>
        public Dictionary<string, object?> OriginalData { get; set; } = [];

        public Dictionary<string, object?> Data { get; set; } = [];

        public string FileName { get; set; } = "";

        public string FileCheckSum { get; set; } = "";

        public string SourceText { get; set; } = "";

        public string MappedText { get; set; } = "";
    }
}
