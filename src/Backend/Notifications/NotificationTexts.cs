namespace Studio.Backend;

/// <summary>The texts of notifications in all supported languages. For other languages, they are in English.</summary>
internal sealed class NotificationTexts(IConfiguration configuration)
{
    private const string Fallback = "en";
    private readonly Dictionary<string, Dictionary<string, string[]>> _texts = ServiceData.ReadTexts<string[]>(configuration, "notifications.json");

    /// <param name="name">The name to insert, or null for a player who has deleted the account.</param>
    public (string Title, string Text) Find(string kind, string language, string? name)
    {
        var all = _texts.GetValueOrDefault(language.Split('-', '_')[0].ToLowerInvariant()) ?? _texts[Fallback];
        string[] texts = all[kind];
        name ??= all["deletedPlayer"][0];
        return (texts[0].Replace("{name}", name), texts[1].Replace("{name}", name));
    }
}
