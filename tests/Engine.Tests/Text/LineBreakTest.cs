/*
 * Checks where text is split into lines in various scripts. LinesWithin lays out the first text in
 * a box that is as wide as the second, so the cases don't depend on the measurements of a font.
 * The expected lines are separated by a vertical bar.
 */
namespace Studio.Engine.Tests;

public class LineBreakTest
{
    /// <summary>
    /// Closing punctuation and small kana can't begin a line, so "友に勝とう。" breaks one letter earlier
    /// than its width requires. A word without a break opportunity is split between letters, but a
    /// joined emoji stays whole.
    /// </summary>
    [Theory]
    [InlineData("Roll the dice and win", "Roll the dice", "Roll the dice|and win")]
    [InlineData("one\ntwo\\nthree\n\nfour", "three", "one|two|three||four")]
    [InlineData("a b\u00A0c", "a b", "a|b\u00A0c")]
    [InlineData("well-known", "known", "well-|known")]
    [InlineData("friendship", "friend", "friend|ship")]
    [InlineData("주사위를 던져서", "주사위를 던", "주사위를|던져서")]
    [InlineData("友に勝とう。", "友に勝とう", "友に勝と|う。")]
    [InlineData("「運」「勝」", "「運」「", "「運」|「勝」")]
    [InlineData("あチャット", "あチャ", "あ|チャッ|ト")]
    [InlineData("🔥🔥🔥", "🔥🔥", "🔥🔥|🔥")]
    [InlineData("ab👨‍👩‍👧cd", "ab👨‍👩‍👧", "ab👨‍👩‍👧|cd")]
    public void Lines_break_at_the_correct_positions_in_each_script(string text, string widest, string lines) =>
        Assert.Equal(lines.Split('|'), TextSamples.LinesWithin(text, widest));

    [Fact]
    public void Long_Thai_words_are_split_before_a_vowel_that_begins_a_syllable()
    {
        string[] lines = [.. TextSamples.LinesWithin("ทอยลูกเต๋าแล้วเก็บคะแนนให้มากที่สุด", "ทอยลูกเต๋าแล้ว")];
        Assert.Equal(["ทอยลูกเต๋าแล้ว", "เก็บคะแนน", "ให้มากที่สุด"], lines);
    }

    [Fact]
    public void Combining_marks_stay_with_their_letter_in_a_very_narrow_box()
    {
        // A full stop is narrower than the letters, so every possible break is used.
        string[] lines = [.. TextSamples.LinesWithin("e\u0301a\u0308o\u0302", ".")];
        Assert.Equal(["e\u0301", "a\u0308", "o\u0302"], lines);
    }

    /// <summary>
    /// The first line is wider than "Roll" and simply extends beyond the box.
    /// </summary>
    [Fact]
    public void Without_wrapping_lines_only_break_at_line_feeds() =>
        Assert.Equal(["Roll the dice", "and win"], TextSamples.LinesWithin("Roll the dice\nand win", "Roll", TextSamples.OneLine));
}
