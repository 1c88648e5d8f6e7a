/*
 * Loads the fonts for a language in two steps, EarlyInit and then Init, and checks that the engine
 * ends up with a different font set and that the locale maps to the expected folder, which is
 * empty for en-US.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public class FontManagerTest
{
    [Theory]
    [InlineData("ko", "Korean")]
    [InlineData("en-US", "")]
    public async Task Selecting_a_language_switches_to_its_fonts(string locale, string folder)
    {
        using var engine = new EngineApp(new HeadlessHost(10, 10));
        using var game = new GameApp(engine);
        var before = engine.Fonts;
        var fonts = new FontManager();
        Assert.True(await fonts.EarlyInit(locale) && await fonts.Init(locale));
        Assert.NotSame(before, engine.Fonts);
        Assert.Equal(folder, LocaleUtils.MapOneSkyLocaleToFontFolderName(locale));
    }
}
