/*
 * Turns the JSON ad configuration into one PlatformAdSettings per platform. Load tries the
 * backend's text first and then the text built into the app, passing each to LoadFromRaw, which
 * calls LoadPlatformSettings for iOS and Android. A text is accepted as a whole or not at all: if
 * either platform fails, its result is null and Load moves on.
 */
namespace Studio.Game;

/// <summary>The ad settings of each platform: the keys of the ad networks and the ad units of each placement.</summary>
public sealed class AdSettings
{
    private static readonly Logger _log = Logger.For<AdSettings>();

    public Dictionary<string, PlatformAdSettings> PlatformSettings { get; } = [];

    /// <summary>Loads the settings from the backend, falling back to those built into the app. Returns null if both are invalid.</summary>
    public static AdSettings? Load()
    {
        if (string.IsNullOrEmpty(GameState.RawAdPlatformConfiguration))
        {
            _log.Error("Didn't have backend ad platform config from discovery, falling back to baked config");
        }
        else if (LoadFromRaw(GameState.RawAdPlatformConfiguration) is { } settings)
        {
            return settings;
        }
        else
        {
            _log.Error("Backend ad platform config from discovery didn't parse correctly, falling back to baked config");
        }

        return LoadFromRaw(GameApp.Current.ReadText("ad_configuration") ?? "");
    }

    public static AdSettings? LoadFromRaw(string raw)
    {
        try
        {
            if (Json.ReadObject(raw) is not { } all)
            {
                _log.Error("Failed to parse ad configuration - was not a dictionary");
                return null;
            }

            // The platforms may be nested under "applovin" or stand at the top level. Without that
            // key, the whole document is searched for them.
            var root = all.SafeGetDict("applovin");
            if (root is null)
            {
                _log.Error("Failed to parse applovin settings, falling back to non-specified (ironsource) settings");
            }

            var settings = new AdSettings();
            // Both platforms must parse, although AdMediationManager.Init reads only Android. A
            // broken iOS section therefore rejects the whole text.
            foreach (string platform in (string[])["iOS", "Android"])
            {
                if (!settings.LoadPlatformSettings(root ?? all, platform))
                {
                    _log.Error($"Failed to parse {platform} settings");
                    return null;
                }
            }

            return settings;
        }
        catch (Exception e) when (e is FormatException or InvalidCastException)
        {
            // This includes the FormatException that PlatformAdSettings throws for a malformed
            // placement. Returning null instead lets Load fall back to the built-in text.
            _log.Error("Caught exception parsing ad mediation settings: " + e.Message);
            return null;
        }
    }

    public bool LoadPlatformSettings(Dictionary<string, object?> root, string platform)
    {
        if (root.SafeGetDict(platform) is not { } raw)
        {
            _log.Error($"Failed to parse platform settings for {platform} was not set");
            return false;
        }

        var settings = new PlatformAdSettings();
        // A disabled platform passes too, as long as it has a mediation key. Its placements are
        // then left empty.
        if (!settings.Parse(raw, platform))
        {
            return false;
        }

        PlatformSettings[platform] = settings;
        return true;
    }
}
