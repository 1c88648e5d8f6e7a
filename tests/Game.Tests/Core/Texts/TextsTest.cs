/*
 * Checks the text helpers: email validation, truncation, reversal, edit distance, ordinal numbers
 * and language names. Most are pure functions tested with literal pairs; only the ordinals need a
 * running GameApp, because they depend on the locale in the preferences.
 */
using static Studio.Game.StringUtils;

namespace Studio.Game.Tests;

public sealed class TextsTest
{
    /// <summary>
    /// The domain name and its ending need at least two characters each, so b.de and bc.d fail.
    /// Dots may not start, end or repeat in the part before the @. A trailing line break must fail
    /// too, although $ in a regular expression would tolerate it.
    /// </summary>
    [Theory]
    [InlineData("a@bc.de", true)]
    [InlineData("A.b-c+d@B-c.CO.UK", true)]
    [InlineData("\"a \\\" b\"@bc.de", true)]
    [InlineData("a@b.de", false)]
    [InlineData("a@bc.d", false)]
    [InlineData("a@-bc.de", false)]
    [InlineData(".a@bc.de", false)]
    [InlineData("a.@bc.de", false)]
    [InlineData("a..b@bc.de", false)]
    [InlineData("a b@bc.de", false)]
    [InlineData("a@bc.de\n", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Email_addresses_are_validated(string? text, bool expected) => Assert.Equal(expected, text.IsValidEmail());

    /// <summary>
    /// The limit of 10 includes the message. Three dots leave 7 letters at the end, or 7 / 2 = 3 on
    /// each side, which makes 9 in all. A message longer than the limit is dropped, and the letters
    /// fill all 10 places.
    /// </summary>
    [Theory]
    [InlineData("...", "ABCDEFG...", "ABC...XYZ")]
    [InlineData("ALL TOO LONG", "ABCDEFGHIJ", "ABCDEVWXYZ")]
    public void Long_text_is_truncated_at_the_end_or_in_the_middle(string message, string end, string middle)
    {
        const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
        Assert.Equal([end, middle], [TruncateString(Letters, 10, message), TruncateStringMiddle(Letters, 10, message)]);
        Assert.Equal(["", Letters], [TruncateString(Letters, 0, message), TruncateStringMiddle(Letters, 26, message)]);
    }

    /// <summary>
    /// The accent is a separate character after its letter and the emoji is a surrogate pair, so
    /// reversing char by char would break both.
    /// </summary>
    [Fact]
    public void Reversing_text_keeps_emoji_and_accented_letters_intact() => Assert.Equal("x🎲e\u0301", StringExtensions.Reverse("e\u0301🎲x"));

    [Theory]
    [InlineData("kitten", "sitting", 3)]
    [InlineData("", "abc", 3)]
    [InlineData("abc", "", 3)]
    [InlineData("abc", "abc", 0)]
    public void The_edit_distance_counts_the_changes_between_two_texts(string s, string t, int expected) => Assert.Equal(expected, LevenshteinDistance(s, t));

    [Fact]
    public void English_ordinal_numbers_have_the_correct_suffix()
    {
        using var app = new GameApp();
        // 11, 12, 13 and 111 take th although they end in 1, 2 or 3.
        Assert.Equal("1st 2nd 3rd 4th 11th 12th 13th 21st 111th 1,001st", string.Join(' ', new[] { 1, 2, 3, 4, 11, 12, 13, 21, 111, 1001 }.Select(GetOrdinal)));
        ServiceLocator.Preferences.Locale = "es";
        Assert.Equal("21", GetOrdinal(21));
    }

    /// <summary>
    /// Codes are matched with their exact case, and an unknown code is returned as it is.
    /// </summary>
    [Theory]
    [InlineData("en-US", "English")]
    [InlineData("en-GB", "English (United Kingdom)")]
    [InlineData("ja", "日本語")]
    [InlineData("de-CH", "Deutsch (Schweiz)")]
    [InlineData("xx-YY", "xx-YY")]
    [InlineData("EN-us", "EN-us")]
    [InlineData("", "Europanto")]
    public void Language_names_are_shown_in_their_own_language(string code, string expected) =>
        Assert.Equal(expected, LocaleGetNativeLanguageName.GetLocaleNameInNativeLanguage(code));
}
