/*
 * Checks how a TextBlock adapts to a box by shrinking, wrapping, rebalancing its lines or ending
 * with an ellipsis. SizeIn returns the chosen font size, LinesIn and LineCount the resulting
 * lines, and Measure the space they need. Boxes are often derived from the measured width of a
 * sample text. Some tests lay out the same text again with other options, to prove that the limit
 * was really reached.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

public class TextFitTest
{
    [Theory]
    [InlineData("Fits whatever it takes", 300, 60, false)]
    [InlineData("A long headline that shrinks until it fits its box", 420, 160, true)]
    [InlineData("Extraordinarily", 200, 300, true)]
    public void Text_uses_the_largest_font_size_that_fits_its_box(string text, float width, float height, bool wraps)
    {
        var options = new TextOptions { MinSize = 10, MaxSize = 90, Wraps = wraps };
        var box = new SKSize(width, height);
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Title, options);
        float size = block.SizeIn(box);
        // The size must lie clearly between the limits of 10 and 90, otherwise it could be a limit
        // and not the result of fitting.
        Assert.InRange(size, 11, 89);
        var measured = block.Measure(width, height);
        // A single line may be taller than the box, but never wider.
        Assert.True(measured.Width <= width && (measured.Height <= height || block.LineCount(box) == 1));
        // A line that ends with neither a space nor the end of the text was broken inside a word.
        // Text has to shrink before that happens.
        Assert.All(block.LinesIn(box), line => Assert.True(line.EndsWith(' ') || text.EndsWith(line), $"'{line}' ends inside a word"));

        // With a minimum just above the chosen size, the result must be that minimum. If an even
        // larger size did fit, it would be returned instead.
        float next = new TextBlock(TextSamples.Fonts, text, TextSamples.Title, options with { MinSize = size + 1.1f }).SizeIn(box);
        Assert.Equal(size + 1.1f, next, 0.01f);
        var tooLarge = new TextBlock(TextSamples.Fonts, text, TextSamples.Title with { Size = size + 1.1f }, new TextOptions { Wraps = wraps, Shrinks = false });
        var needed = tooLarge.Measure(width);
        // At the fixed larger size something has to go wrong: the text is too wide, too tall or
        // broken inside a word. This confirms the limit without relying on SizeIn.
        Assert.True(needed.Width > width || needed.Height > height || tooLarge.LinesIn(new SKSize(width, height)).Any(line => !line.EndsWith(' ') && !text.EndsWith(line)));
    }

    /// <summary>
    /// The box has room for more than 60, but without a MaxSize text isn't enlarged beyond its
    /// style.
    /// </summary>
    [Fact]
    public void Text_with_enough_room_keeps_its_full_size() =>
        Assert.Equal(60, new TextBlock(TextSamples.Fonts, "Hi", TextSamples.Title, new TextOptions { MinSize = 10 }).SizeIn(new SKSize(500, 100)));

    [Theory]
    [InlineData("Maximiliana Featherstonehaugh", 0, false, "Maximil")]
    [InlineData("יש לך הרבה מאוד מטבעות", 0, false, "יש לך")]
    [InlineData("One two three four five six seven eight nine ten eleven twelve", 2, true, "One two")]
    public void Text_that_is_too_long_ends_with_an_ellipsis(string text, int maxLines, bool wraps, string begins)
    {
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Body, new TextOptions { Ellipsis = true, Wraps = wraps, MaxLines = maxLines });
        var box = new SKSize(260, 500);
        var lines = block.LinesIn(box);
        // A limit of 0 means that no number of lines is set. Those cases don't wrap and therefore
        // have one line.
        Assert.Equal(Math.Max(1, maxLines), lines.Count);
        Assert.StartsWith(begins, lines[0]);
        // Lines are in logical order, so the ellipsis is the last character of Hebrew text too,
        // although it's displayed on the left.
        Assert.EndsWith("…", lines[^1]);
        // The lower bound detects text that was cut much earlier than necessary.
        Assert.InRange(block.Measure(box.Width, box.Height).Width, 150, 260);
        Assert.DoesNotContain("…", string.Concat(block.LinesIn(new SKSize(5000, 500))));
    }

    [Theory]
    [InlineData("12,450,000", 160, 40, "12,450,000")]
    [InlineData("Your turn now", 170, 40, "Your turn now")]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 200, 40, "Donau…")]
    public void Text_shrinks_and_is_then_truncated_to_fit_its_box_by_default(string text, float width, float height, string line)
    {
        var box = new SKSize(width, height);
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Body);
        string shown = Assert.Single(block.LinesIn(box));
        // The first five characters and the last one are enough to tell whether the text is
        // complete. The place where the long word is cut may vary.
        Assert.Equal((line[..5], line[^1]), (shown[..5], shown[^1]));
        // By default text shrinks to no less than half its size, here from 40 to 20, before it's
        // truncated.
        Assert.InRange(block.SizeIn(box), TextSamples.Body.Size / 2, TextSamples.Body.Size - 1);
        Assert.InRange(block.Measure(width, height).Width, width * 0.8f, width);

        var free = new TextBlock(TextSamples.Fonts, text, TextSamples.Body, new TextOptions { Shrinks = false, Wraps = false });
        // At its full size the text has to be too wide, otherwise there would be no reason to
        // shrink it.
        Assert.True(free.Measure(width, height).Width > width);
    }

    /// <summary>
    /// Left-aligned text is only rebalanced if the last line would have just one or two words, and never while the player is typing.
    /// </summary>
    [Theory]
    [InlineData(TextAlign.Center, false, "Come back every day: the seventh gift is a", "seventh gift is a royal chest.")]
    [InlineData(TextAlign.Left, false, "Come back every day: the seventh gift is a", "seventh gift is a royal chest.")]
    [InlineData(TextAlign.Left, true, "Come back every day: the seventh gift is a", "royal chest.")]
    [InlineData(TextAlign.Left, false, "Come back every day: the seventh", "gift is a royal chest.")]
    public void Lines_are_rebalanced_to_avoid_a_short_last_line_except_while_typing(TextAlign align, bool isTyped, string firstLine, string lastLine)
    {
        const string Text = "Come back every day: the seventh gift is a royal chest.";
        // The box is just wide enough for the given first line, so filling the lines one after the
        // other would leave the rest for the last. After "gift is a" that's only "royal chest.",
        // which triggers rebalancing. After "the seventh" five words remain, which is enough for
        // left-aligned text.
        var box = new SKSize(TextSamples.WidthOf(firstLine) + 1, 200);
        Assert.Equal(lastLine, new TextBlock(TextSamples.Fonts, Text, TextSamples.Body, new() { Align = align, IsPlain = isTyped }).LinesIn(box)[^1]);
    }

    [Fact]
    public void Text_that_is_too_tall_is_cut_to_the_lines_that_fit()
    {
        var block = new TextBlock(TextSamples.Fonts, "One two three four five six seven eight nine", TextSamples.Body, new TextOptions { Ellipsis = true });
        // A line is 48 high, so two lines need 96 of the 100 available and a third one would need
        // 144.
        Assert.Equal(2, block.LineCount(new SKSize(260, 100)));
    }

    [Fact]
    public void Text_height_depends_on_the_available_width()
    {
        var block = new TextBlock(TextSamples.Fonts, "One two three four", TextSamples.Body);
        Assert.Equal(48, block.HeightAt(1000), 0.01f);
        // The box has room for "three four" but not for three words, which makes two lines of 48.
        Assert.Equal(96, block.HeightAt(TextSamples.WidthOf("three four") + 1), 0.01f);
    }
}
