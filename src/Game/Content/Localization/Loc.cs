namespace Studio.Game;

/// <summary>Shortcuts for localized texts.</summary>
public static class Loc
{
    /// <summary>Masks all localized texts, to reveal those that are hardcoded. Has no effect in release builds.</summary>
    public static bool DEBUG_LOC
    {
        get => GameApp.Current.State.DebugLoc;
        set => GameApp.Current.State.DebugLoc = value;
    }

    private static ILocalizationManager Manager => ServiceLocator.LocalizationManager;

    /// <param name="key">A key of the general sheet.</param>
    /// <param name="substitutions">The names of placeholders, each followed by its value.</param>
    public static string alize(string key, params string[] substitutions) => alize(LocalizationSheet.General, key, substitutions);

    /// <inheritdoc cref="alize(string, string[])"/>
    public static string alize(LocalizationSheet sheet, string key, params string[] substitutions)
    {
        if (substitutions.Length % 2 != 0)
        {
            throw new ArgumentException($"The last placeholder of {key} has no value", nameof(substitutions));
        }

        return alize(sheet, key, substitutions.Length == 0 ? null : substitutions.Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]));
    }

    public static string alize(LocalizationSheet sheet, string key, IReadOnlyDictionary<string, string>? substitutions) =>
        Manager.Localize(sheet, key, substitutions);

    /// <summary>Returns the text of a key in content, or an empty string if the key is null.</summary>
    public static string alize(LocalizationKey? key) => key == null ? "" : alize(key.Sheet, key.Key);

    public static string alize(LocalizationBlob blob) => blob.Localize();

    /// <summary>Translates a name that content defines in English, such as that of a card or boss.</summary>
    public static string Named(string english) => Manager.Localize(LocalizationSheet.General, "name_" + english, fallback: english);

    /// <summary>Returns a template's name, always in the singular.</summary>
    public static string alize(EntityTemplate template, int quantity) => GetFriendlyName(template, 1);

    /// <summary>Returns a template's name, in the plural unless the quantity is 1.</summary>
    public static string GetFriendlyName(EntityTemplate template, int quantity)
    {
        var sheet = template.Components switch
        {
            { Iap: not null } => LocalizationSheet.IaplocalizationSheet,
            { Resource: not null } => LocalizationSheet.Resources,
            _ => LocalizationSheet.General,
        };
        return alize(sheet, Name(template) + (quantity == 1 ? "" : "_plural"));
    }

    /// <summary>
    /// Returns an amount such as "1,500 coins". If the quantity is 1, returns only the name, unless <paramref name="forceQuantity"/> is set.
    /// </summary>
    public static string Resource(EntityTemplate template, int quantity, bool forceQuantity = false)
    {
        string name = GetFriendlyName(template, quantity);
        return quantity == 1 && !forceQuantity
            ? name
            : alize("resource_amount", "quantity", StringUtils.FormatNumber(quantity), "resourceName", name);
    }

    public static string GetDesc(EntityTemplate template) =>
        alize(template.Components?.Resource != null ? LocalizationSheet.Resources : LocalizationSheet.General, Name(template) + "_desc");

    public static bool HasKey(LocalizationSheet sheet, string key) => Manager.HasKey(sheet, key);

    public static bool CreateKey(LocalizationSheet sheet, string key, string text, out string formattedKey, bool overwrite = false) =>
        Manager.CreateKey(sheet, key, text, out formattedKey, overwrite);

    private static string Name(EntityTemplate template) => ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(template);
}
