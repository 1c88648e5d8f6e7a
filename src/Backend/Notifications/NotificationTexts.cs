namespace Studio.Backend;

/// <summary>The texts of notifications in all supported languages. For other languages, they are in English.</summary>
internal sealed class NotificationTexts(IConfiguration configuration)
{
    private const string Fallback = "en";
    private readonly Dictionary<string, Dictionary<string, string[]>> _texts = ServiceData.ReadTexts<string[]>(configuration, "notifications.json");

    public (string Title, string Text) Find(string kind, string language, string name)
    {
        string[] texts = (_texts.GetValueOrDefault(language.Split('-', '_')[0].ToLowerInvariant()) ?? _texts[Fallback])[kind];
        return (texts[0].Replace("{name}", name), texts[1].Replace("{name}", name));
    }
}
