/*
 * Checks how text that mixes left-to-right and right-to-left scripts is ordered, aligned and
 * navigated. The tests lay out a TextBlock in a wide box and read the result back through AreasOf,
 * CaretAt and IndexAt, without drawing anything. Indices refer to the text in its logical order,
 * while the returned rectangles show where the letters end up.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

public class BidiTest
{
    /// <summary>
    /// The 22 letters stand for A to V by position, so 'C' becomes the third one.
    /// </summary>
    private const string Hebrew = "אבגדהוזחטיכלמנסעפצקרשת";
    private static readonly SKRect Box = SKRect.Create(2000, 100);

    /// <summary>Capital letters represent Hebrew ones. The second text is in the visual order, with mirrored brackets.</summary>
    [Theory]
    [InlineData("hi ABC!", "hi CBA!")]
    [InlineData("ABC hi!", "!hi CBA")]
    [InlineData("ABC 250!", "!250 CBA")]
    [InlineData("1,250 ABC -5%", "5%- CBA 1,250")]
    [InlineData("ABC (hi 3) DEF", "FED )hi 3( CBA")]
    [InlineData("hi (ABC) ho", "hi (CBA) ho")]
    [InlineData("hi ABC 3 DEF ho", "hi FED 3 CBA ho")]
    [InlineData("\u2068ABC\u2069: 5", "CBA: 5")]
    [InlineData("\u2068ABC\u2069 \u2068DEF\u2069 hi", "CBA FED hi")]
    [InlineData("\u202Ehi\u202C ho", "ih ho")]
    [InlineData("ABC \u24D0-\u24D1", "\u24D0-\u24D1 CBA")]
    [InlineData("ABC (DEF [hi]) 3", "3 )]hi[ FED( CBA")]
    [InlineData("hi (ABC (3) ho) DEF", "hi ()3( CBA ho) FED")]
    public void Mixed_left_to_right_and_right_to_left_text_is_displayed_in_the_correct_order(string text, string shown)
    {
        // One character replaces one character, so an index in the readable text is also valid in
        // the block.
        string source = string.Concat(text.Select(c => c is >= 'A' and <= 'V' ? Hebrew[c - 'A'] : c));
        var block = new TextBlock(TextSamples.Fonts, source, TextSamples.Body, TextSamples.OneLine);
        // Sorting by the left edge turns logical order into visual order. The invisible direction
        // controls are left out, as they have no place in the expected text. Letters are taken
        // from the logical text, so a bracket in a right-to-left run appears here unmirrored: "(hi
        // 3)" is expected as ")hi 3(".
        var letters = Enumerable.Range(0, text.Length).Where(i => text[i] is < (char)0x2000 or > (char)0x2070)
            .OrderBy(i => block.AreasOf(i, i + 1, Box)[0].Left).Select(i => text[i]);
        Assert.Equal(shown, string.Concat(letters));
    }

    [Theory]
    [InlineData("bc23W \u05D0\u05B0")]
    [InlineData("bc\u05E9\u05DC\u05D5\u05DD$$23( )")]
    public void Tapping_a_caret_position_in_mixed_direction_text_puts_the_caret_there(string text)
    {
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Body, TextSamples.OneLine);
        // Positions are compared instead of indices, because two indices can share one position
        // where the direction changes.
        Assert.All(Enumerable.Range(0, text.Length + 1).Select(i => block.CaretAt(i, Box)), caret =>
            Assert.Equal(caret.Left, block.CaretAt(block.IndexAt(new SKPoint(caret.Left, caret.MidY), Box), Box).Left, 0.01f));
    }

    /// <summary>
    /// Digits don't decide the direction, so "250 שלום abc" starts on the right. Letters within an
    /// isolate are skipped too, so the third text follows its "abc".
    /// </summary>
    [Theory]
    [InlineData("250 שלום abc", TextDirection.Auto, true)]
    [InlineData("250 abc שלום", TextDirection.Auto, false)]
    [InlineData("\u2067שלום\u2069 abc", TextDirection.Auto, false)]
    [InlineData("שלום", TextDirection.LeftToRight, false)]
    [InlineData("abc", TextDirection.RightToLeft, true)]
    public void A_paragraph_is_aligned_by_its_first_letter_or_the_requested_direction(string text, TextDirection direction, bool isRight)
    {
        var block = new TextBlock(TextSamples.Fonts, text, TextSamples.Body, new TextOptions { Align = TextAlign.Start, Direction = direction });
        Assert.Equal(isRight, block.AreasOf(0, text.Length, Box)[0].Left > Box.MidX);
    }
}
