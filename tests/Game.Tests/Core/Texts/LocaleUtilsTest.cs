using System.Globalization;

namespace Studio.Game.Tests;

public class LocaleUtilsTest
{
    [Theory]
    [InlineData("zh", "HK", "zh_HK", "zh-TW")]
    [InlineData("zh", "", "zh", "zh-CN")]
    [InlineData("pt", "PT", "pt_PT", "pt-BR")]
    [InlineData("nl", "BE", "nl_BE", "nl-BE")]
    public void The_devices_language_has_a_games_code(string language, string region, string id, string expected) =>
        Assert.Equal(expected, LocaleUtils.MapDeviceLocaleToOneSkyLocale(language, region, id));

    [Theory]
    [InlineData("pt-PT", "ios", "pt-BR")]
    [InlineData("en-AU", "ios", "en-US")]
    [InlineData("iw-IL", "android", "he")]
    [InlineData("iw-IL", "web", "iw-IL")]
    public void A_stores_code_is_understood(string code, string platform, string expected) =>
        Assert.Equal(expected, LocaleUtils.MapStoreLocaleToOneSkyLocale(code, platform));

    [Fact]
    public void Prices_need_some_more_letters()
    {
        string letters = LocaleUtils.GetCurrencyCharacterString();
        Assert.Equal((254, 49), (LocaleUtils.GetDefaultChars().Count, letters.Length));
        Assert.StartsWith("\u060B\u0E3F\u20BF\u20B5\u20A1", letters);
    }

    [Theory]
    [InlineData("de", "en-US", "1.234,5")]
    [InlineData("de", "de-CH", "1’234.5")]
    [InlineData("fr", "de-DE", "1\u202F234,5")]
    [InlineData("en-US", "fr-FR", "1,234.5")]
    public void Numbers_are_written_as_in_the_players_language(string language, string device, string expected) =>
        Assert.Equal(expected, 1234.5.ToString("N1", LocaleUtils.GetCulture(language, CultureInfo.GetCultureInfo(device))));

    [Theory]
    [InlineData("fr-FR", "\u066A", "%")]
    [InlineData("fr-FR", "%", "%")]
    [InlineData("ar-EG", "\u066A", "\u066A")]
    public void French_percentages_are_readable(string name, string sign, string expected)
    {
        var culture = (CultureInfo)CultureInfo.GetCultureInfo(name).Clone();
        culture.NumberFormat.PercentSymbol = sign;
        Assert.Equal(expected, LocaleUtils.GetFixedCulture(culture).NumberFormat.PercentSymbol);
    }
}
