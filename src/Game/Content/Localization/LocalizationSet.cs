namespace Studio.Game;

/// <summary>All texts of one language.</summary>
public sealed partial class LocalizationSet
{
    /// <summary>For translation tools; not saved with the set.</summary>
    public Dictionary<string, LocalizationSheetSet> UntranslatedPhrases { get; } = [];
}
