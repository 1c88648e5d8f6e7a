/*
 * Checks which languages LocalizationManager offers, and which one it picks, when the settings
 * file, the global tuning and the requirements of a feature all have a say. The constructor
 * prepares the content and writes the settings file, and each test then runs EarlyInit on that
 * folder before it asks for locales.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class SupportedLocalesTest : IDisposable
{
    private static readonly Requirement Never = PlayerGame.Is(false);
    private readonly FeatureComponent _feature = new() { Requirements = new RequirementSet() };
    private readonly PlayerGame _game;
    private readonly LocalizationManager _texts = new();

    public SupportedLocalesTest()
    {
        var tuning = new GlobalTuningComponent { LocaleTuning = { new LocaleTuning { Locale = "de", Requirements = { Never } }, new LocaleTuning { Locale = "fr" } } };
        _game = new PlayerGame(
            ("e_tuning", new EntityTemplate { EntityTemplateId = KnownETs.GlobalTuningEtid, Components = new ComponentSet { GlobalTuning = tuning } }),
            ("e_languages", new EntityTemplate { EntityTemplateId = KnownETs.FeatureLocalization, Components = new ComponentSet { Feature = _feature } }));
        GameApp.Current.Assets = new AssetFolder(GameApp.Current.DataFolder);
        File.WriteAllText(Path.Combine(GameApp.Current.DataFolder, "localization_settings.json"), """{"SupportedLocs": ["fr", "de", "es"]}""");
        ServiceLocator.LocalizationManager = _texts;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Game_content_can_disable_languages()
    {
        await _texts.EarlyInit(GameApp.Current.DataFolder);
        // "de" drops out because its tuning is locked, "es" stays without any tuning, and "en-US"
        // comes first although the settings don't name it.
        Assert.Equal(["en-US", "fr", "es"], _texts.GetSupportedLocales());
        // The content holds this same component, so the lock works without another EarlyInit.
        _feature.Requirements.Unlock.Add(Never);
        Assert.Equal(["en-US"], _texts.GetSupportedLocales());
    }

    [Theory]
    [InlineData("de", "fr", "fr")]
    [InlineData("es", "fr", "es")]
    [InlineData("", "xx", "en-US")]
    public async Task The_device_language_is_used_unless_the_player_chose_an_available_one(string chosen, string device, string expected)
    {
        // "fr_FR" has to match the supported "fr". The chosen "de" is locked, so the device
        // decides, and "xx_FR" matches nothing and ends at "en-US".
        GameApp.Current.Device = new FakeDevice { LocaleIdentifier = device + "_FR" };
        ServiceLocator.Preferences.Locale = chosen;
        await _texts.EarlyInit(GameApp.Current.DataFolder);
        await _texts.Init();
        Assert.Equal(expected, _texts.GetLocale());
    }
}
