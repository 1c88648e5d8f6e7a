namespace Studio.Game;

/// <summary>Parses messages, promotions and offers that are written outside the game. Invalid ones are skipped, and the reason is logged.</summary>
internal static class ServiceNews
{
    public static IEnumerable<T> ReadAll<T>(string json, Func<Dictionary<string, object?>, T?> parse)
        where T : class => (Json.Read(json) as List<object?> ?? []).Select(raw => parse(raw as Dictionary<string, object?> ?? [])).OfType<T>();

    /// <summary>
    /// Returns a text in the player's language, or in English if there is no translation. Call this each time the text is shown, since the language
    /// may have changed.
    /// </summary>
    public static string GetText(Dictionary<string, object?> content, string name) =>
        content.SafeGetDict("Translations")?.SafeGetDict(ServiceLocator.Preferences.Locale)?.SafeGetString(name) is { Length: > 0 } own
            ? own
            : content.SafeGetString(name);

    /// <param name="entry">The new, empty entry.</param>
    /// <param name="read">Fills the entry. Returns an error message, or null if the entry is valid.</param>
    public static T? Parse<T>(T entry, Func<string?> read, Logger log)
        where T : class
    {
        try
        {
            if (read() is not { } fault)
            {
                return entry;
            }

            log.Error(fault);
        }
        catch (Exception e)
        {
            log.Error($"Caught exception deserializing announcements from the services: {e}");
        }

        return null;
    }

    /// <summary>
    /// Adds the gifts from the raw data to a list. Gifts are amounts of resources, which are identified by their names in the content. Returns an
    /// error message for the first invalid gift, or null.
    /// </summary>
    /// <param name="owner">The id of the message or promotion, for the error message.</param>
    public static string? ReadGifts(List<object?> raw, string subjectKey, string amountKey, long owner, List<Grant> gifts)
    {
        foreach (object? item in raw)
        {
            if (item is not Dictionary<string, object?> gift)
            {
                return $"Grant was not a dictionary {owner}";
            }

            string name = gift.SafeGetString(subjectKey);
            if (name.Length == 0)
            {
                return $"ETID not set {owner}";
            }

            if (GameState.Player.GetEntityTemplateByNameThisIsExpensive(name) is not { } subject)
            {
                return $"Failed to find entity template by id {name}";
            }

            if (subject.Components?.Resource is null)
            {
                return $"Failed to find a resource to grant {name}";
            }

            int amount = gift.SafeGetInt(amountKey);
            if (amount <= 0)
            {
                return $"Amount was missing or zero {owner}";
            }

            gifts.Add(Grant.OfResource(subject.EntityTemplateId, amount));
        }

        return null;
    }
}
