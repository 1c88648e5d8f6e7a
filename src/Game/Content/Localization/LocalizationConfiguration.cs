/*
 * Turns the text of the localization settings into a record, which LocalizationManager reads in
 * EarlyInit and keeps as its Configuration. Parse can fail in two ways, on malformed JSON or on a
 * top level that isn't an object. Both log an error and give a record with the property defaults,
 * so the caller gets a usable object without a null check.
 */
namespace Studio.Game;

/// <summary>The supported languages, and settings for translation tools.</summary>
public sealed record LocalizationConfiguration
{
    private static readonly Logger _log = Logger.For<LocalizationConfiguration>();

    public string ProjectId { get; private init; } = "";

    public bool AutoUploadGameStrings { get; private init; }

    public bool AutoPurchase { get; private init; }

    /// <summary>True if the translation tools are enabled. Always false without a project.</summary>
    public bool Enabled { get; private init; }

    public bool AutoUploadStorePresence { get; private init; }

    public string PrimaryLoc { get; private init; } = LocalizationManager.PrimaryLocale;

    public bool DoPsuedoLoc { get; private init; }

    /// <summary>
    /// If this is empty, GetSupportedLocales takes the languages from FullPackage instead, so an
    /// empty list doesn't mean that there are none.
    /// </summary>
    public List<string> SupportedLocs { get; private init; } = [];

    /// <summary>Parses the settings. Logs an error and returns the defaults if they are invalid.</summary>
    public static LocalizationConfiguration Parse(string? text)
    {
        object? settings = null;
        try
        {
            settings = Json.ReadStrictly(text ?? "");
        }
        catch (FormatException e)
        {
            _log.Error($"Failed to parse localization settings {e.Message}");
            return new LocalizationConfiguration();
        }

        if (settings is not Dictionary<string, object?> map)
        {
            _log.Error("Top level localization settings was not a dictionary");
            return new LocalizationConfiguration();
        }

        // Enabled depends on this value: with a project ID and no Enabled entry it becomes true,
        // while an empty ID gives false even if the entry says true.
        string projectId = map.SafeGetString("ProjectId")!;
        return new LocalizationConfiguration
        {
            ProjectId = projectId,
            AutoUploadGameStrings = map.SafeGetBool("AutoUploadGameStrings"),
            AutoPurchase = map.SafeGetBool("AutoPurchase"),
            Enabled = projectId.Length > 0 && map.SafeGetBool("Enabled", true),
            AutoUploadStorePresence = map.SafeGetBool("AutoUploadStorePresence"),
            PrimaryLoc = map.SafeGetString("PrimaryLoc", LocalizationManager.PrimaryLocale)!,
            DoPsuedoLoc = map.SafeGetBool("DoPsuedoLoc"),
            SupportedLocs = [.. (map.SafeGetList("SupportedLocs") ?? []).OfType<string>()],
        };
    }
}
