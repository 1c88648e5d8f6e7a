using System.Globalization;
using System.Text;

namespace Studio.Backend;

/// <summary>
/// Finds offensive words, even if they are disguised with similar characters, repeated letters or gaps. Harmless words that only look similar are
/// allowed.
/// </summary>
internal sealed class WordFilter(SocialSettings settings)
{
    private const char Any = '*';
    private const char Gap = ' ';
    private const int LongestPiece = 3;

    /// <summary>
    /// Each character here looks like the one at the same position in <see cref="Letters"/>. A lowercase L also looks like an uppercase i.
    /// </summary>
    private const string Lookalikes = "0134578@$!|l€асеікортухѕαεικορτυχ";
    private const string Letters = "oieastbasiiieaceikoptyxsaeikoptux";

    private readonly string[] _refused = [.. settings.RefusedWords.Select(Fold)];
    private readonly string[] _refusedAnywhere = [.. settings.RefusedAnywhere.Select(Fold)];
    private readonly string[] _endings = [.. settings.RefusedEndings.Select(Fold)];
    private readonly string[] _innocent = [.. settings.InnocentWords.Select(Fold)];

    public bool IsFoul(string text) => Find(text).Count > 0;

    /// <summary>Replaces offensive words with asterisks.</summary>
    public string Censor(string text)
    {
        char[] signs = text.ToCharArray();
        foreach (var (start, end) in Find(text))
        {
            signs.AsSpan(start..end).Fill(Any);
        }

        return new(signs);
    }

    private static string Fold(string word) => string.Concat(word.Select(Fold));

    private static char Fold(char sign)
    {
        sign = char.ToLowerInvariant(sign);
        return Lookalikes.IndexOf(sign) is >= 0 and var i ? Letters[i] : sign;
    }

    private List<(int Start, int End)> Find(string text)
    {
        var letters = Read(text);
        List<(int Start, int End)> found = [];
        for (int i = 0; i < letters.Count; i++)
        {
            // In a row of repeated letters, only the first is checked: a match at a later one would also match there, and checking each of them would
            // be slow.
            bool isRepeated = i > 0 && letters[i].Sign != Any && letters[i].Sign == letters[i - 1].Sign;
            int end = isRepeated ? 0 : _refusedAnywhere.Max(word => Match(letters, i, word));
            if (end == 0 && letters[i].IsStart)
            {
                end = _refused.Max(word => MatchWhole(letters, i, word));
            }

            if (end > 0 && _innocent.All(word => Match(letters, i, word) == 0))
            {
                while (end < letters.Count && letters[end].Sign != Gap && letters[end] is not { IsStart: true, IsLetter: true })
                {
                    end++;
                }

                found.Add((letters[i].Index, letters[end - 1].Index + 1));
                i = end - 1;
            }
        }

        return found;
    }

    /// <summary>
    /// Returns the end of a complete word that begins at the given letter, with or without one of the known endings. Returns 0 if it isn't there, or
    /// is only a part of a longer word.
    /// </summary>
    private int MatchWhole(List<Letter> letters, int start, string word)
    {
        int end = Match(letters, start, word);
        return end == 0 || IsEnd(letters, end) ? end : _endings.Select(ending => Match(letters, end, ending)).FirstOrDefault(last => last > 0 && IsEnd(letters, last));
    }

    private static bool IsEnd(List<Letter> letters, int i) => i == letters.Count || letters[i].IsStart || !letters[i].IsLetter;

    /// <summary>Returns the end of a word that begins at the given letter, or 0. Letters may be repeated more often than in the word.</summary>
    private static int Match(List<Letter> letters, int start, string word)
    {
        int end = start;
        int unknown = 0;
        for (int i = 0; i < word.Length;)
        {
            char wanted = word[i];
            int count = word.AsSpan(i).IndexOfAnyExcept(wanted) is > 0 and var run ? run : word.Length - i;
            int seen = 0;
            for (; end < letters.Count && (letters[end].Sign == wanted || (letters[end].Sign == Any && seen < count)); end++, seen++)
            {
                unknown += letters[end].Sign == Any ? 1 : 0;
            }

            if (seen < count)
            {
                return 0;
            }

            i += count;
        }

        return unknown * 2 <= word.Length ? end : 0;
    }

    /// <summary>
    /// Reads the letters of a text, with gaps between words. Short pieces are joined if there is a single character other than a space between them,
    /// and single letters are always joined.
    /// </summary>
    private static List<Letter> Read(string text)
    {
        var signs = text.SelectMany((sign, i) => Unfold(sign).Select(part => (Sign: Fold(part), Index: i, IsLetter: char.IsLetter(part)))).ToList();
        var letters = new List<Letter>();
        for (int i = 0; i < signs.Count; i++)
        {
            if (IsRead(i))
            {
                letters.Add(new(signs[i].Sign, signs[i].Index, !IsRead(i - 1) || !signs[i - 1].IsLetter, signs[i].IsLetter || signs[i].Sign == Any));
            }
            else if (!IsJoint(i))
            {
                letters.Add(new(Gap, signs[i].Index, false, false));
            }
        }

        return letters;

        bool IsJoint(int i)
        {
            var (before, after) = (Measure(i, -1), Measure(i, 1));
            return (before.Length == 1 && after.Length == 1)
                || (!char.IsWhiteSpace(signs[i].Sign) && before is { Length: > 0 and <= LongestPiece, IsNumber: false } && after is { Length: > 0 and <= LongestPiece, IsNumber: false });
        }

        (int Length, bool IsNumber) Measure(int i, int step)
        {
            int length = 0;
            bool isNumber = true;
            for (int next = i + step; length <= LongestPiece && IsRead(next); next += step, length++)
            {
                isNumber &= char.IsDigit(text[signs[next].Index]);
            }

            return (length, isNumber);
        }

        bool IsRead(int i) => i >= 0 && i < signs.Count && (char.IsLetter(signs[i].Sign) || signs[i].Sign == Any);
    }

    /// <summary>Returns a character in its usual form without accents, or nothing if it is invisible.</summary>
    private static IEnumerable<char> Unfold(char sign) => char.IsSurrogate(sign)
        ? [sign]
        : sign.ToString().Normalize(NormalizationForm.FormKD).Where(part => char.GetUnicodeCategory(part) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.Format));

    /// <param name="Sign">The letter, which is the same for all similar characters.</param>
    /// <param name="IsStart">True if a word may begin here.</param>
    /// <param name="IsLetter">True if it is a real letter, and not a similar character.</param>
    private readonly record struct Letter(char Sign, int Index, bool IsStart, bool IsLetter);
}
