using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>
/// The game's texts in any language. One that the game doesn't speak has words instead that mean nothing, but have its letters, its
/// direction and the length that a translation would have.
/// </summary>
internal sealed partial class SampleTexts(string language) : LocalizationManager, ILocalizationManager
{
    private static readonly ConcurrentDictionary<string, LocalizationSet> Translations = [];

    private static readonly Dictionary<string, (float Length, string Words)> Languages = new()
    {
        ["de"] = (1.35f, "ab zu ein los und für neu über Spiel weiter Würfel Gewinn Anzeige Schließen Belohnung Verfügbar Abbrechen Herausforderung Freundschaft Wochenrangliste Benachrichtigung Kontoverknüpfung Wiederherstellung Tagesherausforderung"),
        ["ar"] = (1, "في من لا قد على الآن لعبة جديد مكافأة إغلاق الفوز اللاعب متابعة الأصدقاء التحديات المكافآت الإشعارات"),
        ["ja"] = (0.5f, "の に を 今日 勝利 友達 報酬 ゲーム 閉じる サイコロ ランキング チャレンジ プレゼント"),
        ["th"] = (1, "ใน ไป เล่น ใหม่ รางวัล เพื่อน ชัยชนะ ลูกเต๋า การแจ้งเตือน"),
        ["ko"] = (0.6f, "더 새 오늘 게임 친구 보상 승리 주사위 도전과제 순위표"),
        ["ru"] = (1.2f, "в на для игра новый друзья победа награда закрыть продолжить уведомления приглашение соревнование"),
    };

    private readonly Dictionary<string, string> _known = [];

    /// <summary>What was looked up, by the text that came of it.</summary>
    private readonly Dictionary<string, (LocalizationSheet Sheet, string Key, IReadOnlyDictionary<string, string>? SubParams)> _shown = [];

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

    public new string Localize(
        LocalizationSheet sheet, string key, IReadOnlyDictionary<string, string>? subParams = null, string? fallback = null, string? fallbackLocale = null)
    {
        string text = base.Localize(sheet, key, subParams, fallback, fallbackLocale);
        _shown[text] = (sheet, key, subParams);
        return text;
    }

    /// <summary>A text that was shown, as another language says it; null when it isn't one of the game's texts.</summary>
    public string? TranslateShown(string text, string locale) =>
        _shown.TryGetValue(text, out var found)
        && FindTranslation(locale)?.Sheets.GetValueOrDefault(found.Sheet.ToString())?.Phrases.GetValueOrDefault(FormatKey(found.Key)) is { } phrase
            ? StringUtils.ApplyWildCards((found.SubParams ?? new Dictionary<string, string>()).Aggregate(
                phrase, (filled, value) => filled.Replace($"{{{value.Key}}}", value.Value, StringComparison.Ordinal)))
            : null;

    /// <summary>The compiled texts of a language, or null.</summary>
    private static LocalizationSet? FindTranslation(string locale)
    {
        if (locale == PrimaryLocale || Translations.TryGetValue(locale, out var known))
        {
            return Translations.GetValueOrDefault(locale);
        }

        string? file = Directory.GetFiles(CompiledContent.NetworkFolder, $"Localization-{locale}-*.bin", SearchOption.AllDirectories).FirstOrDefault();
        return file is null ? null : Translations[locale] = LocalizationSet.Parser.ParseFrom(File.ReadAllBytes(file));
    }

    private string Translate(string text)
    {
        if (!Languages.TryGetValue(language.Split('-')[0], out var spoken))
        {
            throw new ArgumentException($"There are no sample words for '{language}', only for {string.Join(", ", Languages.Keys)}.");
        }

        string[] words = spoken.Words.Split(' ');
        string result = Words().Replace(text, match => match.Groups["word"].Success ? Word(match.Value) : match.Value);
        return language.StartsWith("ja", StringComparison.Ordinal) ? result.Replace(" ", "", StringComparison.Ordinal) : result;

        string Word(string word)
        {
            if (!_known.TryGetValue(word, out string? known))
            {
                // Of the words that are about long enough, always the same.
                float length = word.Length * spoken.Length;
                string[] near = [.. words.OrderBy(w => MathF.Abs(w.Length - length)).Take(2)];
                known = near[word.Sum(c => c) % near.Length];
                _known[word] = known = char.IsUpper(word[0]) ? char.ToUpperInvariant(known[0]) + known[1..] : known;
            }

            return known;
        }
    }

    /// <summary>Words; what is written in brackets stays.</summary>
    [GeneratedRegex(@"\{[^}]*\}|<[^>]*>|%\w+%|\\n|(?<word>[\p{L}']+)")]
    private static partial Regex Words();
}
