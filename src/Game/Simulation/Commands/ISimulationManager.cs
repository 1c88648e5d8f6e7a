namespace Studio.Game;

/// <summary>Runs commands on the player record and saves it. All changes to the player's state go through this class.</summary>
public interface ISimulationManager
{
    /// <summary>
    /// False to save nothing and keep changes in memory. Only set by tests and developer tools. The game uses <see cref="HoldSaves"/>, which supports
    /// overlapping calls.
    /// </summary>
    bool PersistenceEnabled { get; set; }

    /// <summary>Prevents saving until the returned object is disposed. With several such objects, saving resumes when all are disposed.</summary>
    IDisposable? HoldSaves() => null;

    /// <summary>Loads the player record, or creates one for a new player.</summary>
    Task<SimulationInitializationResult> Init(long gameAccountId, string applicationVersion, ISaveStateManager saveStateManager);

    /// <summary>Runs a command, or queues it if a batch is already running.</summary>
    /// <returns>
    /// The command's result, which is available when its batch has completed. If the simulation has ended after a panic, returns a failure
    /// immediately.
    /// </returns>
    Task<PlayerCommandResult> EnqueueCommand(PlayerCommand command);

    /// <summary>Runs commands in the same batch, if the simulation saves by batch.</summary>
    Task<PlayerCommandResult[]> EnqueueTogether(IReadOnlyList<PlayerCommand> commands) => Task.WhenAll(commands.Select(EnqueueCommand));

    /// <summary>Replaces the player record with a new one.</summary>
    Task<bool> Reset();

    void Update();

    /// <summary>Ends the simulation and asks the player to restart the app.</summary>
    void Panic(string reason);

    /// <summary>Called when the app is paused or closed.</summary>
    void Suspend();

    void Resume();

    /// <summary>Saves immediately, on the device and in the cloud.</summary>
    void ForceSave();

    /// <summary>Completes when all pending saves have been written to the device or have failed.</summary>
    Task Written => Task.CompletedTask;

    /// <summary>
    /// Saves immediately, and completes when all changes up to now are in the cloud, however long that takes. Until then, another device could
    /// continue without them. Returns false if the simulation ends first.
    /// </summary>
    Task<bool> SaveToCloud() => Task.FromResult(true);

    /// <summary>Ends the simulation without notifying the player. All changes are kept on the device.</summary>
    void Stop()
    {
    }
}
