/*
 * Gives access to experiment variants through a manager that InitializeExperiments builds from the
 * configuration in GameState; earlier reads log an error and yield null or the caller's default.
 */
namespace Studio.Game;

public sealed partial class Player
{
    private ExperimentManager? _experimentManager;

    /// <summary>Null until <see cref="InitializeExperiments"/> is called.</summary>
    public ExperimentManager? Experiments
    {
        get
        {
            if (_experimentManager is null)
            {
                _log.Error("Requesting experiment manager before experiments has been setup!");
            }

            return _experimentManager;
        }
    }

    /// <summary>Creates the experiment manager. Call this when the loaded record has become the current player.</summary>
    public void InitializeExperiments()
    {
        _experimentManager = new ExperimentManager();
        _experimentManager.LoadInstrumentationConfiguration(GameState.RawInstrumentationConfiguration);
    }

    /// <summary>
    /// Reads the field instead of the Experiments property, so a call that comes too early logs a
    /// single error, which includes the experiment's name.
    /// </summary>
    public int GetExperimentVariant(string expName, int defaultValue)
    {
        if (_experimentManager is null)
        {
            _log.Error($"Requesting experiment variant before experiments has been setup! {expName}");
            return defaultValue;
        }

        return _experimentManager.GetVariant(expName, defaultValue);
    }
}
