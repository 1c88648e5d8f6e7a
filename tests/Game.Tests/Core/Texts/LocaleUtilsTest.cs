/*
 * Checks how language codes from the device and the app stores become codes of the game, and how
 * the culture for numbers is chosen and corrected. The expected values are literal, so a change to
 * a mapping table or to the culture data of the platform can fail these tests.
 */
using System.Globalization;

namespace Studio.Game.Tests;

public class LocaleUtilsTest
{
    /// <summary>
    /// Some regions share one translation, such as pt-PT and pt-BR. A pair without a special rule,
    /// such as nl and BE, is only joined with a hyphen.
    /// </summary>
    [Theory]
    [InlineData("zh", "HK", "zh_HK", "zh-TW")]
    [InlineData("zh", "", "zh", "zh-CN")]
    [InlineData("pt", "PT", "pt_PT", "pt-BR")]
    [InlineData("nl", "BE", "nl_BE", "nl-BE")]
    public void The_device_language_is_mapped_to_a_language_code_of_the_game(string language, string region, string id, string expected) =>
        Assert.Equal(expected, LocaleUtils.MapDeviceLocaleToOneSkyLocale(language, region, id));

    /// <summary>
    /// The platform matters: iw-IL becomes he for android, but comes back unchanged for web.
    /// </summary>
    [Theory]
    [InlineData("pt-PT", "ios", "pt-BR")]
    [InlineData("en-AU", "ios", "en-US")]
    [InlineData("iw-IL", "android", "he")]
    [InlineData("iw-IL", "web", "iw-IL")]
    public void Language_codes_of_the_app_stores_are_mapped_to_those_of_the_game(string code, string platform, string expected) =>
        Assert.Equal(expected, LocaleUtils.MapStoreLocaleToOneSkyLocale(code, platform));

    [Fact]
    public void Currency_symbols_missing_from_the_default_characters_are_listed()
    {
        string letters = LocaleUtils.GetCurrencyCharacterString();
        Assert.Equal((254, 49), (LocaleUtils.GetDefaultChars().Count, letters.Length));
        Assert.StartsWith("\u060B\u0E3F\u20BF\u20B5\u20A1", letters);
    }

    /// <summary>
    /// The device's region counts only if its language is the selected one: de on a de-CH device
    /// uses Swiss separators, but de on an en-US device uses German ones.
    /// </summary>
    [Theory]
    [InlineData("de", "en-US", "1.234,5")]
    [InlineData("de", "de-CH", "1’234.5")]
    [InlineData("fr", "de-DE", "1\u00A0234,5")]
    [InlineData("en-US", "fr-FR", "1,234.5")]
    public void Numbers_are_formatted_for_the_selected_language(string language, string device, string expected) =>
        Assert.Equal(expected, 1234.5.ToString("N1", LocaleUtils.GetCulture(language, CultureInfo.GetCultureInfo(device))));

    [Theory]
    [InlineData("fr-FR", "\u066A", "%")]
    [InlineData("fr-FR", "%", "%")]
    [InlineData("ar-EG", "\u066A", "\u066A")]
    public void French_percentages_use_a_plain_percent_sign(string name, string sign, string expected)
    {
        // Cultures from GetCultureInfo are read-only, so the symbol can only be set on a clone.
        var culture = (CultureInfo)CultureInfo.GetCultureInfo(name).Clone();
        culture.NumberFormat.PercentSymbol = sign;
        Assert.Equal(expected, LocaleUtils.GetFixedCulture(culture).NumberFormat.PercentSymbol);
    }
}
