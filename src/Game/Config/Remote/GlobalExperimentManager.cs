using System.Globalization;

namespace Studio.Game;

/// <summary>Lets developers override remote settings with a file on the device.</summary>
public sealed class GlobalExperimentManager
{
    private static readonly Logger _log = Logger.For<GlobalExperimentManager>();

    public Task<bool> Init() => Task.FromResult(true);

    /// <summary>Applies the file. Returns false if it is invalid; a missing file is fine.</summary>
    public bool LoadExperimentSettings()
    {
        string path = Path.Combine(GameApp.Current.DataFolder, "Resources", "experiments.json.txt");
        if (!File.Exists(path))
        {
            _log.Warn($"No experiments override file exists at {path}");
            return true;
        }

        if (Json.ReadObject(File.ReadAllText(path)) is not { } settings)
        {
            _log.Error("Invalid experiment json");
            return false;
        }

        foreach (var (key, value) in settings)
        {
            if (value is string or long)
            {
                ServiceLocator.RemoteConfiguration.OverrideValue(key, Convert.ToString(value, CultureInfo.InvariantCulture)!);
            }
            else
            {
                _log.Error($"Unsupported type in experiment override {value?.GetType().Name ?? "null"}");
            }
        }

        return true;
    }
}
