using System.Text;

namespace Studio.Game;

/// <summary>Small settings that stay on the device, beside the player's record: volumes, language, developer options.</summary>
public sealed class DevicePreferences
{
    /// <summary>A slider that is dragged changes its value at each frame, and writing takes a moment.</summary>
    private const double SecondsOfRest = 0.5;

    private const double SecondsBetweenTries = 30;

    private readonly string? _path;
    private readonly Dictionary<string, object?> _values;
    private bool _isDirty;
    private bool _hasChanged;
    private double _nextSave;

    /// <summary>
    /// Reads the settings that a file keeps. Without a path nothing outlives the object. The device's own number is among them: a game that can't
    /// read them now must not begin with others.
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

    /// <summary>Writes changes as soon as no more come. Called at each frame.</summary>
    /// <param name="now">The app's own seconds.</param>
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

    /// <summary>Writes the changes to the device at once. What can't be written is tried again.</summary>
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
            // It is free at one of the next tries.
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
