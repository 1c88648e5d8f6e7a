using System.Text.RegularExpressions;

namespace Studio.Backend;

/// <summary>Finds words that nobody shall have to read.</summary>
internal sealed partial class WordFilter(SocialSettings settings)
{
    public bool IsFoul(string name) => Words().Matches(name).Any(IsBad);

    /// <summary>Puts stars in place of the bad words.</summary>
    public string Censor(string text) => Words().Replace(text, word => IsBad(word) ? new string('*', word.Length) : word.Value);

    private bool IsBad(Match word) => settings.RefusedWords.Any(refused => word.Value.StartsWith(refused, StringComparison.OrdinalIgnoreCase));

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Words();
}
