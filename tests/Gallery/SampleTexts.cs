/*
 * Supplies the game's texts in the language given to the constructor. Init loads the baked
 * package, then adds the compiled translation of that language or, if there is none, overwrites
 * the primary phrases with generated words. Localize records which key and parameters led to each
 * text, and TranslateShown uses that record to render the text in another language. Init has to
 * run first, because it hands the package to the base class.
 */
using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>
/// The game's texts in any language. For languages that the game doesn't support, generates meaningless words with the letters, the direction and the
/// typical length of that language.
/// </summary>
internal sealed partial class SampleTexts(string language) : LocalizationManager, ILocalizationManager
{
    /// <summary>
    /// Parsed translations by locale, shared by all instances so that a file needn't be parsed
    /// again. A locale without a file isn't recorded, so its next lookup searches the folder again.
    /// </summary>
    private static readonly ConcurrentDictionary<string, LocalizationSet> Translations = [];

    /// <summary>
    /// Sample words by language code without region. Length is the factor from an original word's
    /// length to the wanted one: with 1.35, a word of 10 letters asks for 13.5.
    /// </summary>
    private static readonly Dictionary<string, (float Length, string Words)> Languages = new()
    {
        ["de"] = (1.35f, "ab zu ein los und für neu über Spiel weiter Würfel Gewinn Anzeige Schließen Belohnung Verfügbar Abbrechen Herausforderung Freundschaft Wochenrangliste Benachrichtigung Kontoverknüpfung Wiederherstellung Tagesherausforderung"),
        ["ar"] = (1, "في من لا قد على الآن لعبة جديد مكافأة إغلاق الفوز اللاعب متابعة الأصدقاء التحديات المكافآت الإشعارات"),
        ["ja"] = (0.5f, "の に を 今日 勝利 友達 報酬 ゲーム 閉じる サイコロ ランキング チャレンジ プレゼント"),
        ["th"] = (1, "ใน ไป เล่น ใหม่ รางวัล เพื่อน ชัยชนะ ลูกเต๋า การแจ้งเตือน"),
        ["ko"] = (0.6f, "더 새 오늘 게임 친구 보상 승리 주사위 도전과제 순위표"),
        ["ru"] = (1.2f, "в на для игра новый друзья победа награда закрыть продолжить уведомления приглашение соревнование"),
    };

    /// <summary>
    /// The chosen sample word for each original word. Keys are case-sensitive, because the capital
    /// letter is part of the result.
    /// </summary>
    private readonly Dictionary<string, string> _known = [];

    /// <summary>The keys and parameters of all texts that have been shown, by the resulting text.</summary>
    private readonly Dictionary<string, (LocalizationSheet Sheet, string Key, IReadOnlyDictionary<string, string>? SubParams)> _shown = [];

    /// <summary>
    /// Stays the primary locale when words are generated, because these replace the phrases of that
    /// locale.
    /// </summary>
    private string _locale = PrimaryLocale;

    public override string GetLocale() => _locale;

    public override Task<bool> Init()
    {
        ReadConfiguration();
        var package = GetLocPackageFromBakedFiles();
        if (FindTranslation(language) is { } translation)
        {
            package.Locales[language] = translation;
            ServiceLocator.Preferences.Locale = _locale = language;
        }
        else if (language != PrimaryLocale && language != "en")
        {
            foreach (var phrases in package.Locales[PrimaryLocale].Sheets.Values.Select(sheet => sheet.Phrases))
            {
                // The keys are copied first, because the loop writes to the map they come from.
                foreach (string key in phrases.Keys.ToArray())
                {
                    phrases[key] = Translate(phrases[key]);
                }
            }
        }

        UsePackage(package);
        IsFullyLoaded = true;
        return Task.FromResult(true);
    }

    /// <summary>
    /// Hides the base method instead of overriding it, so calls through a LocalizationManager
    /// reference aren't recorded in _shown.
    /// </summary>
    public new string Localize(
        LocalizationSheet sheet, string key, IReadOnlyDictionary<string, string>? subParams = null, string? fallback = null, string? fallbackLocale = null)
    {
        string text = base.Localize(sheet, key, subParams, fallback, fallbackLocale);
        // If several keys give the same text, the last one shown wins, and TranslateShown uses its
        // translation.
        _shown[text] = (sheet, key, subParams);
        return text;
    }

    /// <summary>Translates a text that has been shown. Returns null if it isn't one of the game's texts.</summary>
    public string? TranslateShown(string text, string locale) =>
        _shown.TryGetValue(text, out var found)
        && FindTranslation(locale)?.Sheets.GetValueOrDefault(found.Sheet.ToString())?.Phrases.GetValueOrDefault(FormatKey(found.Key)) is { } phrase
            ? StringUtils.ApplyWildCards((found.SubParams ?? new Dictionary<string, string>()).Aggregate(
                phrase, (filled, value) => filled.Replace($"{{{value.Key}}}", value.Value, StringComparison.Ordinal)))
            : null;

    /// <summary>Returns the compiled texts of a language, or null.</summary>
    private static LocalizationSet? FindTranslation(string locale)
    {
        // The primary locale is never stored, so this returns null for it. Init then leaves its
        // phrases as they are.
        if (locale == PrimaryLocale || Translations.TryGetValue(locale, out var known))
        {
            return Translations.GetValueOrDefault(locale);
        }

        string? file = Directory.GetFiles(CompiledContent.NetworkFolder, $"Localization-{locale}-*.bin", SearchOption.AllDirectories).FirstOrDefault();
        return file is null ? null : Translations[locale] = LocalizationSet.Parser.ParseFrom(File.ReadAllBytes(file));
    }

    private string Translate(string text)
    {
        // The region is dropped, so "de-AT" uses the words of "de".
        if (!Languages.TryGetValue(language.Split('-')[0], out var spoken))
        {
            throw new ArgumentException($"There are no sample words for '{language}', only for {string.Join(", ", Languages.Keys)}.");
        }

        string[] words = spoken.Words.Split(' ');
        // Placeholders and tags match as a whole before their letters can match as words. In
        // "{count} games", only "games" is replaced.
        string result = Words().Replace(text, match => match.Groups["word"].Success ? Word(match.Value) : match.Value);
        return language.StartsWith("ja", StringComparison.Ordinal) ? result.Replace(" ", "", StringComparison.Ordinal) : result;

        string Word(string word)
        {
            if (!_known.TryGetValue(word, out string? known))
            {
                // Selects a word of about the right length. The choice is always the same.
                float length = word.Length * spoken.Length;
                // Takes the two words closest to the wanted length. The sort is stable, so ties
                // keep the order of the list.
                string[] near = [.. words.OrderBy(w => MathF.Abs(w.Length - length)).Take(2)];
                // The sum of the character codes picks one of the two. In German, "Play" asks for
                // 5.4 letters, which leaves "Spiel" and "weiter"; its sum of 406 is even, so it
                // becomes "Spiel".
                known = near[word.Sum(c => c) % near.Length];
                // A capital is only added, never removed: a lowercase word can still become a
                // capitalized German noun.
                _known[word] = known = char.IsUpper(word[0]) ? char.ToUpperInvariant(known[0]) + known[1..] : known;
            }

            return known;
        }
    }

    /// <summary>Matches words. Text in brackets is left unchanged.</summary>
    [GeneratedRegex(@"\{[^}]*\}|<[^>]*>|%\w+%|\\n|(?<word>[\p{L}']+)")]
    private static partial Regex Words();
}
