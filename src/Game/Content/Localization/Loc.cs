namespace Studio.Game;

/// <summary>Short ways to the texts that players read.</summary>
public static class Loc
{
    /// <summary>Masks every text that is found, which shows the ones that are not looked up. Only builds for developers do so.</summary>
    public static bool DEBUG_LOC
    {
        get => GameApp.Current.State.DebugLoc;
        set => GameApp.Current.State.DebugLoc = value;
    }

    private static ILocalizationManager Manager => ServiceLocator.LocalizationManager;

    /// <param name="key">A key of the general sheet.</param>
    /// <param name="substitutions">Names of placeholders, each followed by its value.</param>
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

    /// <summary>The text of a key in content; nothing for content that names none.</summary>
    public static string alize(LocalizationKey? key) => key == null ? "" : alize(key.Sheet, key.Key);

    public static string alize(LocalizationBlob blob) => blob.Localize();

    /// <summary>A name that content says in English, as those of cards and bosses, in the player's language.</summary>
    public static string Named(string english) => Manager.Localize(LocalizationSheet.General, "name_" + english, fallback: english);

    /// <summary>A template's name, in the singular whatever the quantity.</summary>
    public static string alize(EntityTemplate template, int quantity) => GetFriendlyName(template, 1);

    /// <summary>A template's name, in the plural unless the quantity is 1.</summary>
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

    /// <summary>An amount of something, as in "1,500 coins". A single one is named without its number unless that is forced.</summary>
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
