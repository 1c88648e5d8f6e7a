namespace Studio.Game;

public static partial class EntityTemplatePreprocessor
{
    /// <summary>An authored template whose names have been replaced with ids.</summary>
    public sealed class ProcessedEntityTemplate
    {
        /// <summary>-1 until the id has been assigned.</summary>
        public int EntityTemplateId { get; set; }

        public string EntityTemplateName { get; set; } = "";

        /// <summary>The contents of the file, without inherited values.</summary>
        public Dictionary<string, object?> OriginalData { get; set; } = [];

        public Dictionary<string, object?> Data { get; set; } = [];

        public string FileName { get; set; } = "";

        public string FileCheckSum { get; set; } = "";

        public string SourceText { get; set; } = "";

        public string MappedText { get; set; } = "";
    }
}
