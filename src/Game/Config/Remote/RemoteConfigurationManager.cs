using System.Globalization;
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>
/// Settings that can be changed without a new build, stored as texts by key. An experiment's treatment overrides the company's own value, which
/// overrides the value of the back-end platform. Keys without a value return the caller's default.
/// </summary>
public sealed partial class RemoteConfigurationManager(IRemoteSettings? platform = null)
{
    private static readonly Logger _log = Logger.For<RemoteConfigurationManager>();
    private static readonly TimeSpan _cacheExpiration = TimeSpan.FromMilliseconds(1);
    private readonly IRemoteSettings _platform = platform ?? new NoRemoteSettings();
    private readonly Dictionary<string, string> _pmConfiguration = [];
    private readonly Dictionary<string, string> _firebaseConfiguration = [];
    private readonly Dictionary<string, string> _mergedConfiguration = [];
    private bool _hasPlayerLoaded;
    private bool _hasPellomarConfigLoaded;

    /// <summary>True once the back-end platform has answered and the configuration is complete.</summary>
    public bool HasRemoteConfigLoaded { get; private set; }

    /// <summary>Applies the company's values at once, and those of the back-end platform when they arrive.</summary>
    public async Task<bool> Init()
    {
        HasRemoteConfigLoaded = false;
        if (GameState.ProductConfiguration is { } discovered)
        {
            foreach (var (key, instance) in discovered.RemoteConfiguration)
            {
                _pmConfiguration[key] = _mergedConfiguration[key] = ValueOf(instance);
            }

            _hasPellomarConfigLoaded = true;
            if (_hasPlayerLoaded)
            {
                GameState.Player.Experiments?.ReceivePellomarConfig(_pmConfiguration);
            }
        }

        await _platform.Fetch(_cacheExpiration);
        await _platform.Activate();
        foreach (var (key, value) in _platform.All)
        {
            _firebaseConfiguration[key] = value;
            _mergedConfiguration.TryAdd(key, value);
        }

        HasRemoteConfigLoaded = true;
        if (_hasPlayerLoaded)
        {
            GameState.Player.Experiments?.ReceiveRemoteConfig(_mergedConfiguration);
        }

        return true;
    }

    /// <summary>Passes the values loaded so far to the player's experiments. Later values are passed on automatically.</summary>
    public void OnPlayerLoaded()
    {
        _hasPlayerLoaded = true;
        if (HasRemoteConfigLoaded)
        {
            GameState.Player.Experiments?.ReceiveRemoteConfig(_mergedConfiguration);
        }

        if (_hasPellomarConfigLoaded)
        {
            GameState.Player.Experiments?.ReceivePellomarConfig(_pmConfiguration);
        }
    }

    /// <summary>Returns all settings as one JSON object.</summary>
    public string ConfigurationState() => Json.Write(_mergedConfiguration);

    public IReadOnlyDictionary<string, string> GetCurrentConfiguration() => _mergedConfiguration;

    public void OverrideValue(string key, string value) => _mergedConfiguration[key] = value;

    public bool TryGetString(string name, out string? value) => _mergedConfiguration.TryGetValue(name, out value);

    public string GetString(string name, string defaultValue) => _mergedConfiguration.GetValueOrDefault(name, defaultValue);

    public int GetInt(string name, int defaultValue) => GetInt(_mergedConfiguration, name) ?? defaultValue;

    /// <summary>Returns true if the value is a whole number above 0. Returns the default if it isn't a number.</summary>
    public bool GetBool(string name, bool defaultValue) => GetBool(_mergedConfiguration, name) ?? defaultValue;

    public int GetPMInt(string name, int defaultValue) => GetInt(_pmConfiguration, name) ?? defaultValue;

    public bool GetPMBool(string name, bool defaultValue) => GetBool(_pmConfiguration, name) ?? defaultValue;

    public int GetFirebaseInt(string name, int defaultValue) => GetInt(_firebaseConfiguration, name) ?? defaultValue;

    public bool GetFirebaseBool(string name, bool defaultValue) => GetBool(_firebaseConfiguration, name) ?? defaultValue;

    private static string ValueOf(RemoteConfigurationInstance instance) =>
        instance.StringVal.Length > 0 ? instance.StringVal : instance.IntVal.ToString(CultureInfo.InvariantCulture);

    private static int? GetInt(Dictionary<string, string> configuration, string name) =>
        int.TryParse(configuration.GetValueOrDefault(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : null;

    private static bool? GetBool(Dictionary<string, string> configuration, string name) =>
        GetInt(configuration, name) is { } value ? value > 0 : null;
}
