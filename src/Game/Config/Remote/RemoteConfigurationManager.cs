using System.Globalization;

namespace Studio.Game;

/// <summary>Settings that the services choose per player. So far only <see cref="OverrideValue"/> fills them.</summary>
public sealed class RemoteConfigurationManager
{
    private readonly Dictionary<string, string> _mergedConfiguration = [];

    public bool TryGetString(string name, out string? value) => _mergedConfiguration.TryGetValue(name, out value);

    public string GetString(string name, string defaultValue) => _mergedConfiguration.GetValueOrDefault(name, defaultValue);

    public int GetInt(string name, int defaultValue) =>
        int.TryParse(_mergedConfiguration.GetValueOrDefault(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value)
            ? value
            : defaultValue;

    /// <summary>Whether the value is a whole number above 0.</summary>
    public bool GetBool(string name, bool defaultValue) => GetInt(name, defaultValue ? 1 : 0) > 0;

    public void OverrideValue(string key, string value) => _mergedConfiguration[key] = value;
}
