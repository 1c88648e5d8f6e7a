/*
 * Checks the layout and drawing of a TextBlock: links, carets, centring, memory use and animated
 * letters. A block doesn't store its box, so the same box has to be passed to AreasOf, CaretAt,
 * IndexAt and LinkAt for their results to match. Several tests go back and forth between an index
 * and a point to prove that these methods agree.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

public class TextBlockTest
{
    /// <summary>
    /// The box doesn't start at zero, so a calculation that forgets its origin fails.
    /// </summary>
    private static readonly SKRect Box = SKRect.Create(50, 70, 300, 200);

    [Theory]
    [InlineData(TextAlign.Left)]
    [InlineData(TextAlign.Center)]
    [InlineData(TextAlign.Right)]
    public void Links_are_found_on_every_line(TextAlign align)
    {
        var block = new TextBlock(TextSamples.Fonts, "Read our <link=\"terms\">terms of service</link> and <link=\"privacy\">privacy</link>", TextSamples.Body, new TextOptions { Align = align });
        foreach (var (word, link) in ((string, string?)[])[("Read", null), ("terms", "terms"), ("service", "terms"), ("and", null), ("privacy", "privacy")])
        {
            // Indices refer to the text without tags, so the word is searched in block.Text and
            // not in the source.
            int at = block.Text.IndexOf(word, StringComparison.Ordinal);
            var area = Assert.Single(block.AreasOf(at, at + word.Length, Box));
            Assert.Equal(link, block.LinkAt(new SKPoint(area.MidX, area.MidY), Box));
        }

        Assert.Null(block.LinkAt(new SKPoint(Box.MidX, Box.Bottom + 50), Box));
    }

    [Theory]
    [InlineData("Hello, 123")]
    [InlineData("שלום לך")]
    [InlineData("Hi 👨‍👩‍👧 e\u0301!")]
    [InlineData("One two three four five six seven")]
    public void Tapping_a_caret_position_returns_its_text_index(string text)
    {
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Body, new TextOptions { IsPlain = true });
        // Carets are only tested where a visible character begins. The family emoji and the e with
        // its accent consist of several chars, but have no caret position inside.
        int[] letters = System.Globalization.StringInfo.ParseCombiningCharacters(text);
        foreach (int index in letters.Append(text.Length))
        {
            var caret = block.CaretAt(index, Box);
            Assert.Equal(index, block.IndexAt(new SKPoint(caret.Left, caret.MidY), Box));
        }
    }

    [Theory]
    [InlineData("one two three four")]
    [InlineData("אחת שתיים שלוש ארבע")]
    public void Tapping_the_end_of_a_line_keeps_the_caret_on_that_line(string text)
    {
        var box = SKRect.Create(200, 400);
        // Shrinking is turned off, as smaller text might fit on one line and leave nothing to
        // test.
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Body, new TextOptions { Align = TextAlign.Start, VerticalAlign = VerticalAlign.Top, Shrinks = false });
        Assert.True(block.LineCount(box.Size) > 1);
        var first = block.CaretAt(0, box);
        // The caret at index 0 shows the side where the line begins, so its end is at the opposite
        // edge.
        float end = first.Left > box.MidX ? box.Left : box.Right;
        // The index at a line break belongs to the end of one line and the start of the next. A
        // caret that jumped down would have a different top.
        Assert.Equal(first.Top, block.CaretAt(block.IndexAt(new SKPoint(end, first.MidY), box), box).Top);
    }

    [Fact]
    public void Caret_positions_match_the_displayed_letters_in_mixed_direction_text()
    {
        var block = new TextBlock(TextSamples.Fonts, "ab אב cd", TextSamples.Body, TextSamples.OneLine);
        float[] x = [.. Enumerable.Range(0, 9).Select(i => block.CaretAt(i, Box).Left)];
        Assert.Equal(Box.Left, x[0]);
        // The Hebrew letters have the indices 3 and 4 and run to the left, so x[4] comes before
        // x[3]. Index 5 is where the direction changes again and isn't compared.
        Assert.True(x[1] < x[2] && x[2] < x[4] && x[4] < x[3] && x[3] < x[6] && x[6] < x[7] && x[7] < x[8]);
    }

    [Theory]
    [InlineData(FontLibrary.Title)]
    [InlineData(FontLibrary.Body)]
    [InlineData("Baloo2_800ExtraBold")]
    public void Capital_letters_are_vertically_centred_in_their_box(string face)
    {
        // With 101 rows, numbered from 0 to 100, row 50 is the exact middle.
        using var picture = TextSamples.Drawn(new TextBlock(TextSamples.Fonts, "HH", TextSamples.Body with { Face = face }), 100, 101);
        var rows = Enumerable.Range(0, 101).Where(y => Enumerable.Range(0, 100).Any(x => picture.GetPixel(x, y).Red > 127)).ToList();
        Assert.InRange((rows[0] + rows[^1]) / 2f, 49, 51);
    }

    [Fact]
    public void Redrawing_unchanged_text_allocates_no_memory()
    {
        var block = new TextBlock(TextSamples.Fonts, "Your <color=red>turn</color>! 🔥", TextSamples.Title);
        using var surface = SKSurface.Create(new SKImageInfo(400, 300));
        // The first draws may allocate memory for things that are kept, so only the third one is
        // measured.
        block.Draw(surface.Canvas, Box);
        block.Draw(surface.Canvas, Box);
        long before = GC.GetAllocatedBytesForCurrentThread();
        block.Draw(surface.Canvas, Box);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Each_letter_can_be_animated_separately()
    {
        var block = new TextBlock(TextSamples.Fonts, "A B", TextSamples.Body);
        // The space isn't counted, so the motion gets 0 for A and 1 for B.
        Assert.Equal(2, block.LetterCount);
        using var rest = TextSamples.Drawn(block, 200, 60);
        using var moved = new SKBitmap(200, 60);
        using var canvas = new SKCanvas(moved);
        canvas.Clear(SKColors.Black);
        // The index serves as the alpha value, which hides A and leaves B fully visible.
        block.Draw(canvas, SKRect.Create(200, 60), motion: i => LetterPose.Rest with { Alpha = i });
        // The ten columns around the middle aren't checked, which leaves room for the edges of the
        // letters.
        Assert.All(Enumerable.Range(0, 95), x => Assert.Equal(SKColors.Black, moved.GetPixel(x, 30)));
        Assert.All(Enumerable.Range(105, 95), x => Assert.Equal(rest.GetPixel(x, 30), moved.GetPixel(x, 30)));
        // The comparison above would also succeed if both pictures were empty, so B must be
        // visible.
        Assert.Contains(SKColors.White, moved.Pixels);
    }
}
