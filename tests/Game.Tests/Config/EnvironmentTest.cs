/*
 * Checks the settings that Environment derives from the build settings, the device and the
 * downloaded configuration. The tests create a GameApp with the build settings or fake device they
 * need, call Environment.Load and then read Environment.Current. That order matters, because the
 * environment is static and takes its input from the game that exists when it loads.
 */
using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public class EnvironmentTest
{
    [Theory]
    [InlineData("prod", EnvironmentType.Production, LogLevel.Error, false)]
    [InlineData("dev", EnvironmentType.Dev, LogLevel.Info, true)]
    [InlineData("local", EnvironmentType.Local, LogLevel.On, true)]
    [InlineData("staging", EnvironmentType.Unknown, LogLevel.On, true)]
    public void The_environment_name_determines_the_log_level_and_debug_features(string name, EnvironmentType type, LogLevel level, bool isDebug)
    {
        // Of the four names, prod alone turns the debug features off. An unknown name such as
        // staging logs as much as local does.
        using var app = new GameApp { Settings = BuildSettings.Default with { EnvName = name } };
        Environment.Load();
        var environment = Environment.Current;

        Assert.Equal((type, level), (environment.Type, environment.MinLogLevel));
        Assert.Equal((isDebug, isDebug), (environment.IsDebugEnabled, environment.DoSimulatedAds));
    }

    [Fact]
    public void A_single_override_toggles_test_ads_and_simulated_ads()
    {
        using var app = new GameApp();
        Environment.Load();
        var environment = Environment.Current;

        // Both settings follow one switch, so they change together, and a second call restores the
        // initial state.
        environment.ToggleAdTestModeOverride();
        Assert.Equal((true, true), (environment.AdTestMode, environment.DoSimulatedAds));
        environment.ToggleAdTestModeOverride();
        Assert.Equal((false, false), (environment.AdTestMode, environment.DoSimulatedAds));
    }

    [Theory]
    [InlineData("cdn.test", "https://cdn.test/Assets/prod/android/")]
    [InlineData("http://127.0.0.1:5000", "http://127.0.0.1:5000/Assets/prod/android/")]
    public void The_asset_address_uses_the_configured_CDN(string cdn, string path)
    {
        using var app = new GameApp();
        Environment.Load();
        // The configuration is assigned after loading, as it would be once downloaded. An address
        // without a scheme gets https, while one that has a scheme keeps it, here with its port.
        // The folders prod and android come from the defaults of GameApp.
        Environment.Current.Configuration = new GlobalConfiguration { CdnUrl = cdn };

        Assert.Equal(path, Environment.Current.AssetPath);
    }

    [Theory]
    [InlineData("pt_BR", "pt", "pt-BR", "PT")]
    [InlineData("he_IL", "he", "he-IL", "IW")]
    [InlineData("hi_IN", "hi", "hi-IN", "EN")]
    [InlineData("", "nb", "en-US", "NO")]
    public void The_device_language_is_mapped_to_the_codes_used_by_the_services(string identifier, string language, string locale, string code)
    {
        // The locale comes from the identifier, with a hyphen in place of the underscore, and is
        // en-US if that is empty. The code comes from the language instead: nb gives NO even
        // without an identifier. Hebrew gives the older code IW, and Hindi falls back to EN.
        using var app = new GameApp { Device = new FakeDevice { LocaleIdentifier = identifier, Language = language } };
        Environment.Load();

        Assert.Equal((locale, code), (Environment.Current.SystemLocale, Environment.Current.DeviceLanguageApproximate));
    }

    [Fact]
    public void The_device_id_is_used_when_there_is_no_advertising_id()
    {
        using var app = new GameApp { Device = new FakeDevice { AdvertisingId = null } };
        // Listens before Load runs, because the error is logged while the environment loads.
        // Assert.Single below also fails if anything else is logged.
        var lines = new LogLines();
        Environment.Load();

        Assert.Equal("phone", Environment.Current.AdvertisingId);
        Assert.Equal("Error Environment: Caught an exception getting android advertising id switched off", Assert.Single(lines));
    }
}
