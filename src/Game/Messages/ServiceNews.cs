namespace Studio.Game;

/// <summary>Reads messages, recommendations and offers, which are written outside of the game: one that isn't whole is left out, and the log says why.</summary>
internal static class ServiceNews
{
    public static IEnumerable<T> ReadAll<T>(string json, Func<Dictionary<string, object?>, T?> parse)
        where T : class => (Json.Read(json) as List<object?> ?? []).Select(raw => parse(raw as Dictionary<string, object?> ?? [])).OfType<T>();

    /// <summary>
    /// A text that has its translations beside it: in the player's language, or else in English. Ask each time it is shown, since the language may
    /// have changed.
    /// </summary>
    public static string GetText(Dictionary<string, object?> content, string name) =>
        content.SafeGetDict("Translations")?.SafeGetDict(ServiceLocator.Preferences.Locale)?.SafeGetString(name) is { Length: > 0 } own
            ? own
            : content.SafeGetString(name);

    /// <param name="entry">A new one.</param>
    /// <param name="read">Fills it, and says what is wrong; null when all is well.</param>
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
            log.Error($"Caught exception deserializing what the services announce: {e}");
        }

        return null;
    }

    /// <summary>Fills a list from raw gifts, which are amounts of resources by their names in the content, and says what is wrong with the first that can't be given; null when all is well.</summary>
    /// <param name="owner">The message or promotion that they belong to, for that text.</param>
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
