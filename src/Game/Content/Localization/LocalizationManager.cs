using System.Text;

namespace Studio.Game;

/// <summary>
/// Provides the texts of the player's language. They are in a package that is downloaded once per version. The English texts built into the app serve
/// as a fallback.
/// </summary>
public partial class LocalizationManager : ILocalizationManager
{
    public const string PrimaryLocale = "en-US";
    private static readonly Logger _log = Logger.For<LocalizationManager>();

    private readonly Dictionary<LocalizationSheet, IDictionary<string, string>> _ownSheets = [];

    public LocalizationConfiguration Configuration { get; private set; } = new();

    /// <summary>The downloaded package of one language, or null.</summary>
    public LocalizationSet? LoadedLocSet { get; private set; }

    /// <summary>The English texts built into the app, or null if they weren't needed.</summary>
    public LocalizationPackage? FullPackage { get; private set; }

    public bool IsFullyLoaded { get; protected set; }

    /// <summary>Returns the code of the player's language.</summary>
    public virtual string GetLocale() => ServiceLocator.Preferences.Locale;

    public void UsePackage(LocalizationPackage package) => FullPackage = package;

    public string Localize(
        LocalizationSheet sheet,
        string key,
        IReadOnlyDictionary<string, string>? subParams = null,
        string? fallback = null,
        string? fallbackLocale = null)
    {
        // Fall back to English if there are no texts in the player's language.
        return LocalizeInLocale(GetLocale(), new Lookup(sheet, key, subParams, fallback), fallbackLocale ?? PrimaryLocale, out _);
    }

    public Dictionary<string, string> LocalizeForAllLanguages(
        LocalizationSheet sheet,
        string key,
        IReadOnlyDictionary<string, string>? subParams = null,
        string? fallback = null,
        string? fallbackLocale = null)
    {
        var lookup = new Lookup(sheet, key, subParams, fallback);
        return GetSupportedLocales().ToDictionary(locale => locale, locale => LocalizeInLocale(locale, lookup, fallbackLocale, out _));
    }

    public bool HasKey(LocalizationSheet sheet, string key)
    {
        LocalizeInLocale(GetLocale(), new Lookup(sheet, key, null, null, IsSilent: true), PrimaryLocale, out bool translated);
        return translated;
    }

    public bool CreateKey(LocalizationSheet sheet, string key, string text, out string formattedKey, bool shouldOverwrite = false)
    {
        formattedKey = key;
        return false;
    }

    public LocalizationSet? GetActiveLocSet() => LoadedLocSet ?? FullPackage?.Locales.GetValueOrDefault(GetLocale());

    /// <summary>Normalizes a key: converts it to lower case and replaces spaces with underscores.</summary>
    public static string FormatKey(string key) => key.Replace(' ', '_').ToLowerInvariant();

    private LocalizationSet? FindSet(string locale) =>
        LoadedLocSet?.Locale == locale ? LoadedLocSet : FullPackage?.Locales.GetValueOrDefault(locale);

    private string LocalizeInLocale(string locale, Lookup lookup, string? fallbackLocale, out bool translated)
    {
        if (FindSet(locale) is { } set)
        {
            return LocalizeInSet(set, lookup, out translated);
        }

        translated = false;
        if (fallbackLocale != null && fallbackLocale != locale)
        {
            lookup.Warn($"{lookup} in locale: {locale}, trying fallback locale: {fallbackLocale}");
            return LocalizeInLocale(fallbackLocale, lookup, null, out _);
        }

        return lookup.Missing($"{lookup} in locale: {locale}");
    }

    private string LocalizeInSet(LocalizationSet set, Lookup lookup, out bool translated)
    {
        translated = false;
        if (!set.Sheets.TryGetValue(lookup.Sheet.ToString(), out var sheet))
        {
            return FindOwnText(lookup) ?? lookup.Missing($"in locSet {lookup} in locale: {set.Locale}");
        }

        if (!sheet.Phrases.ContainsKey(FormatKey(lookup.Key)) && FindOwnText(lookup) is { } own)
        {
            return own;
        }

        string text = LocalizeFromStrings(sheet.Phrases, lookup, out translated);
        if (!translated)
        {
            lookup.Warn($"in locSet {lookup} in locale: {set.Locale}, see LocalizeFromStrings failure also");
        }

        return Loc.DEBUG_LOC && !GameConstants.IsReleaseBuild ? new string('*', text.Length) : text;
    }

    /// <summary>
    /// Returns the built-in English text if the package doesn't contain it, for example because it is from an earlier version. Returns null if there
    /// is none.
    /// </summary>
    private string? FindOwnText(Lookup lookup)
    {
        if (lookup.IsSilent || lookup.Fallback != null)
        {
            return null;
        }

        if (!_ownSheets.TryGetValue(lookup.Sheet, out var phrases))
        {
            string name = lookup.Sheet.ToString();
            _ownSheets[lookup.Sheet] = phrases = BakedSheet.Parse(name, GameApp.Current.ReadText($"Localization/{name}") ?? "").Phrases;
        }

        return phrases.TryGetValue(FormatKey(lookup.Key), out string? text) ? lookup.Fill(text) : null;
    }

    private static string LocalizeFromStrings(IDictionary<string, string> phrases, Lookup lookup, out bool translated)
    {
        translated = phrases.TryGetValue(FormatKey(lookup.Key), out string? text);
        return translated ? lookup.Fill(text!) : lookup.Missing($"{lookup} in strings", "");
    }

    /// <summary>A requested text, and what to return if it is missing.</summary>
    private readonly record struct Lookup(
        LocalizationSheet Sheet, string Key, IReadOnlyDictionary<string, string>? SubParams, string? Fallback, bool IsSilent = false)
    {
        /// <summary>Replaces each placeholder once. Placeholders inside of inserted values aren't replaced.</summary>
        public string Fill(string text)
        {
            if (SubParams is not { Count: > 0 } values)
            {
                return StringUtils.ApplyWildCards(text);
            }

            var filled = new StringBuilder(text.Length);
            int done = 0;
            while (text.IndexOf('{', done) is >= 0 and var start && text.IndexOf('}', start) is >= 0 and var end)
            {
                // The placeholder's name starts at the last opening brace before its end.
                start = text.LastIndexOf('{', end);
                bool isKnown = values.TryGetValue(text[(start + 1)..end], out string? value);
                filled.Append(text, done, start - done).Append(isKnown ? value : text[start..(end + 1)]);

                // Names such as "Eliot G." may be at the end of a sentence.
                done = end + (isKnown && value!.EndsWith('.') && text.AsSpan(end + 1).StartsWith('.') ? 2 : 1);
            }

            return StringUtils.ApplyWildCards(filled.Append(text, done, text.Length - done).ToString());
        }

        public string Missing(string where, string withoutFallback = ", returning sheet:key")
        {
            Warn(Fallback == null ? where + withoutFallback : $"{where}, using hardcoded string fallback: {Fallback}");
            return Fallback ?? ToString();
        }

        public void Warn(string what)
        {
            if (!IsSilent)
            {
                _log.Warn($"Failed to localize {what}");
            }
        }

        public override string ToString() => $"{Sheet}:{Key}";
    }
}
