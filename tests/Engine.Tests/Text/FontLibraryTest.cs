/*
 * Checks which fonts a TextBlock picks for its letters and what happens if a font or letter isn't
 * available. Block.Faces tells which fonts were used, and MissingWords lists the words that none
 * of them could display. The later tests pass their own loader to FontLibrary, which returns a
 * stream for a font name, or null if there is none.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

public class FontLibraryTest
{
    [Theory]
    [InlineData("en", "Your turn! +250", "LilitaOne")]
    [InlineData("de", "Du bist dran! Größe", "LilitaOne")]
    [InlineData("pl", "Twoja kolej, żółć", "Baloo2")]
    [InlineData("tr", "Sıra sende, ığüş", "Baloo2")]
    [InlineData("vi", "Đến lượt bạn rồi", "Baloo2")]
    [InlineData("hi", "आपकी बारी है, खेलें", "Baloo2")]
    [InlineData("ru", "Твой ход!", "Nunito")]
    [InlineData("el", "Η σειρά σου", "MPLUSRounded1c")]
    [InlineData("he", "התור שלך 250!", "Fredoka")]
    [InlineData("ar", "حان دورك الآن 250!", "Marhey")]
    [InlineData("th", "ถึงตาคุณแล้ว น้ำ", "Mitr")]
    [InlineData("ja", "あなたの番です", "MPLUSRounded1c")]
    [InlineData("ko", "당신 차례예요", "NotoSansKR")]
    [InlineData("zh-CN", "你好，掷骰子", "NotoSansSC")]
    [InlineData("zh-TW", "你好，擲骰子", "NotoSansSC")]
    public void Each_language_is_displayed_in_a_single_font_without_missing_letters(string locale, string text, string face)
    {
        var block = new TextBlock(TextSamples.Fonts.ForLocale(locale), text, TextSamples.Title);
        // Face names consist of a family and a weight, such as "LilitaOne_400Regular", and only
        // the family is compared. A second font fails the test even if it's only used for a digit
        // or punctuation mark.
        Assert.Equal(face, Assert.Single(block.Faces).Split('_')[0]);
        Assert.Empty(block.MissingWords);
    }

    [Fact]
    public void Words_with_unsupported_letters_use_a_fallback_font_or_are_reported_as_missing()
    {
        var block = new TextBlock(TextSamples.Fonts, "Win ₹100 in ქართული", TextSamples.Title);
        // The rupee sign comes from the second font. No font has the Georgian letters, so their
        // word is reported and adds no face.
        Assert.Equal(["LilitaOne_400Regular", "Baloo2_800ExtraBold"], block.Faces);
        Assert.Equal(["ქართული"], block.MissingWords);
    }

    [Fact]
    public void Missing_and_broken_fonts_are_logged_once_and_replaced_by_a_fallback()
    {
        // The library isn't given the app, but its errors arrive in this app's log, so the app is
        // created first.
        using var app = new EngineApp(new HeadlessHost());
        app.Log.ToConsole = false;
        // Only the first name gives a usable font. The others stand for a file with meaningless
        // content, one that ends too early and one that doesn't exist.
        var fonts = new FontLibrary(name => name switch
        {
            "Baloo2_800ExtraBold" => File.OpenRead(Path.Combine(AssetFolder.Default.Root, "fonts", name + ".ttf")),
            "Broken" => new MemoryStream([1, 2, 3]),
            "CutOff" => new MemoryStream(File.ReadAllBytes(Path.Combine(AssetFolder.Default.Root, "fonts", "LilitaOne_400Regular.ttf"))[..20_000]),
            _ => null,
        });
        // Two names are repeated to prove that a second use doesn't log the error again.
        foreach (string face in (string[])["Broken", "Absent", "CutOff", "Broken", "Absent"])
        {
            using var picture = TextSamples.Drawn(new TextBlock(fonts, "Hello", TextSamples.Body with { Face = face }), 200, 60);
            // White pixels show that letters were really drawn with the fallback font.
            Assert.Contains(SKColors.White, picture.Pixels);
        }

        Assert.Single(app.Log.Errors, error => error.Contains("Broken"));
        Assert.Single(app.Log.Errors, error => error.Contains("Absent"));
        Assert.Single(app.Log.Errors, error => error.Contains("CutOff"));
    }

    [Fact]
    public void Text_can_be_laid_out_and_drawn_without_any_font()
    {
        // A minimum size and an ellipsis are requested so that shrinking and truncating also have
        // to cope without a font.
        var block = new TextBlock(new FontLibrary(_ => null), "Hello\nשלום", TextSamples.Title, new TextOptions { MinSize = 10, Ellipsis = true });
        using var picture = TextSamples.Drawn(block, 100, 50);
        Assert.Equal(2, block.LineCount(new SKSize(100, 500)));
    }
}
