/*
 * Checks how a TextBlock turns its source with markup into visible text, colours and sizes. Most
 * tests compare block.Text, which is the source without the recognized tags and with control
 * characters replaced. The colour test draws the text and samples its pixels, while the size test
 * compares measured widths.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

public class MarkupTest
{
    private static readonly SKRect Box = SKRect.Create(400, 60);

    /// <summary>
    /// Tag names ignore case. A tag with an unknown name or value stays visible, as does one that
    /// is never closed. Tabs and line separators become spaces, and a null character becomes an
    /// invisible word joiner.
    /// </summary>
    [Theory]
    [InlineData("a<b>b</b>c", "abc")]
    [InlineData("<color=#FF0000>r</color><COLOR=red>r</COLOR><color=\"#FF000080\">r</color>", "rrr")]
    [InlineData("<size=20>s</size><size=50%>s</size><link=\"x\">l</link>", "ssl")]
    [InlineData("1 < 2 > 1 <shrug> <color=banana>b", "1 < 2 > 1 <shrug> <color=banana>b")]
    [InlineData("<b", "<b")]
    [InlineData("a\\nb", "a\nb")]
    [InlineData("a\tb\u2028c\0", "a b c\u2060")]
    public void Known_tags_are_hidden_and_unknown_tags_are_shown_as_text(string source, string text) =>
        Assert.Equal(text, new TextBlock(TextSamples.Fonts, source, TextSamples.Body).Text);

    /// <summary>Names and messages can be truncated in the middle of a surrogate pair, also by other systems.</summary>
    [Fact]
    public void A_truncated_emoji_leaves_the_rest_of_the_text_readable()
    {
        // The emoji consists of two UTF-16 units, so cutting off one char leaves half a pair.
        // Either half is replaced by one word joiner, which keeps the length of the text.
        string whole = "hi \U0001F600";
        Assert.Equal(whole, new TextBlock(TextSamples.Fonts, whole, TextSamples.Body).Text);
        Assert.Equal("hi \u2060 ho", new TextBlock(TextSamples.Fonts, whole[..^1] + " ho", TextSamples.Body).Text);
        Assert.Equal("\u2060 ho", new TextBlock(TextSamples.Fonts, whole[^1..] + " ho", TextSamples.Body).Text);
    }

    [Fact]
    public void Closing_a_colour_tag_restores_the_previous_colour()
    {
        // The tags overlap on purpose: the second </color> ends red although <b> is still open.
        // The letters are thus white, red, green, red, white and white.
        var block = new TextBlock(TextSamples.Fonts, "H<color=red>H<color=#00FF00>H</color><b>H</color>H</b>H", TextSamples.Body, TextSamples.OneLine);
        using var picture = TextSamples.Drawn(block, (int)Box.Width, (int)Box.Height);
        // The centre of an H lies on its crossbar, so the sampled pixel has the full text colour.
        var colors = Enumerable.Range(0, 6).Select(i => block.AreasOf(i, i + 1, Box)[0]).Select(area => picture.GetPixel((int)area.MidX, (int)area.MidY));
        Assert.Equal([SKColors.White, SKColors.Red, new SKColor(0, 255, 0), SKColors.Red, SKColors.White, SKColors.White], colors);
    }

    [Fact]
    public void Font_sizes_can_be_absolute_or_a_percentage_of_the_style()
    {
        float full = TextSamples.WidthOf("m");
        Assert.Equal(full / 2, TextSamples.WidthOf("<size=20>m</size>"), 0.01f);
        // The first letter has half the width and the second the full one, which makes 1.5.
        Assert.Equal(full * 1.5f, TextSamples.WidthOf("<size=50%>m</size>m"), 0.01f);
    }

    [Fact]
    public void Plain_text_shows_markup_tags_unchanged() =>
        Assert.Equal("<b>hi</b>\\n", new TextBlock(TextSamples.Fonts, "<b>hi</b>\\n", TextSamples.Body, new TextOptions { IsPlain = true }).Text);
}
