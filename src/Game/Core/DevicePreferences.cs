using System.Text;

namespace Studio.Game;

/// <summary>Small settings that are stored on the device and not in the player's record: volumes, language, developer options.</summary>
public sealed class DevicePreferences
{
    /// <summary>
    /// How long to wait after a change before saving. A slider changes its value every frame while it is dragged, and writing the file is slow.
    /// </summary>
    private const double SecondsOfRest = 0.5;

    private const double SecondsBetweenTries = 30;

    private readonly string? _path;
    private readonly Dictionary<string, object?> _values;
    private bool _isDirty;
    private bool _hasChanged;
    private double _nextSave;

    /// <summary>
    /// Reads the settings from a file. Without a path, nothing is saved. Throws if the file exists but can't be read now: it contains the device's
    /// id, which must not be replaced by a new one.
    /// </summary>
    public DevicePreferences(string? path = null)
    {
        _path = path;
        string? text = path is null ? null : GameFile.ReadText(path);
        var kept = Json.ReadObject(text);
        if (text is not null && kept is null)
        {
            GameFile.SetAside(path!);
        }

        _values = kept ?? [];
    }

    public int GetInt(string key, int defaultValue = 0) => _values.SafeGetInt(key, defaultValue);

    public float GetFloat(string key, float defaultValue = 0) => _values.SafeGetFloat(key, defaultValue);

    public string GetString(string key, string defaultValue = "") => _values.SafeGetString(key, defaultValue);

    public void SetInt(string key, int value) => Set(key, (long)value);

    public void SetFloat(string key, float value) => Set(key, value);

    public void SetString(string key, string value) => Set(key, value);

    public bool HasKey(string key) => _values.ContainsKey(key);

    /// <summary>Saves changes once no more have been made for a moment. Called every frame.</summary>
    /// <param name="now">The app's real time, in seconds.</param>
    public void Update(double now)
    {
        if (_hasChanged)
        {
            _hasChanged = false;
            _nextSave = now + SecondsOfRest;
        }
        else if (_isDirty && now >= _nextSave)
        {
            _nextSave = now + SecondsBetweenTries;
            Save();
        }
    }

    /// <summary>Saves the changes at once. If writing fails, it is retried later.</summary>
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
        catch (Exception e) when (GameFile.IsHeld(e))
        {
            // The file may be free at the next attempt.
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            DiskTrouble.Report(e);
        }
    }

    private void Set(string key, object value)
    {
        _values[key] = value;
        _isDirty = _hasChanged = true;
    }
}
