namespace Studio.Game;

/// <summary>All texts of one language.</summary>
public sealed partial class LocalizationSet
{
    /// <summary>Used by translation tools. Not saved.</summary>
    public Dictionary<string, LocalizationSheetSet> UntranslatedPhrases { get; } = [];
}
