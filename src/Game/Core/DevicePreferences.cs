using System.Text;

namespace Studio.Game;

/// <summary>Small settings that stay on the device, beside the player's record: volumes, language, developer options.</summary>
public sealed class DevicePreferences
{
    private readonly string? _path;
    private readonly Dictionary<string, object?> _values;
    private bool _isDirty;

    /// <summary>Without a path nothing outlives the object.</summary>
    public DevicePreferences(string? path = null)
    {
        _path = path;
        _values = (File.Exists(path) ? Json.ReadObject(File.ReadAllText(path)) : null) ?? [];
    }

    public int GetInt(string key, int defaultValue = 0) => _values.SafeGetInt(key, defaultValue);

    public float GetFloat(string key, float defaultValue = 0) => _values.SafeGetFloat(key, defaultValue);

    public string GetString(string key, string defaultValue = "") => _values.SafeGetString(key, defaultValue);

    public void SetInt(string key, int value) => Set(key, (long)value);

    public void SetFloat(string key, float value) => Set(key, value);

    public void SetString(string key, string value) => Set(key, value);

    public bool HasKey(string key) => _values.ContainsKey(key);

    /// <summary>Writes the changes to the device. The game does so too when it ends. What can't be written is tried again with the next call.</summary>
    public void Save()
    {
        if (_path is null || !_isDirty)
        {
            return;
        }

        try
        {
            GameFile.WriteWhole(_path, Encoding.UTF8.GetBytes(Json.Write(_values)));
            _isDirty = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            DiskTrouble.Report(e);
        }
    }

    private void Set(string key, object value)
    {
        _values[key] = value;
        _isDirty = true;
    }
}
