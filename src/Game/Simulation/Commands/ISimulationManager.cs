namespace Studio.Game;

/// <summary>The one road by which the player's state changes: runs commands against the player's record and keeps it.</summary>
public interface ISimulationManager
{
    /// <summary>
    /// While it is false nothing is saved; changes wait in memory. Tests and developers switch it; the game holds saves back by
    /// <see cref="HoldSaves"/>, which can overlap.
    /// </summary>
    bool PersistenceEnabled { get; set; }

    /// <summary>Nothing is saved until the result is disposed, nor while somebody else still holds the saves back.</summary>
    IDisposable? HoldSaves() => null;

    /// <summary>Loads the player's record, or creates it for a new player.</summary>
    Task<SimulationInitializationResult> Init(long gameAccountId, string applicationVersion, ISaveStateManager saveStateManager);

    /// <summary>Runs a command, or queues it behind the batch that is running.</summary>
    /// <returns>The command's result after its batch. It is a failure at once when a panic has ended the simulation.</returns>
    Task<PlayerCommandResult> EnqueueCommand(PlayerCommand command);

    /// <summary>Runs commands in one batch, where the simulation saves batch by batch.</summary>
    Task<PlayerCommandResult[]> EnqueueTogether(IReadOnlyList<PlayerCommand> commands) => Task.WhenAll(commands.Select(EnqueueCommand));

    /// <summary>Replaces the player's record with a new one.</summary>
    Task<bool> Reset();

    void Update();

    /// <summary>Ends the simulation and asks the player to restart the app.</summary>
    void Panic(string reason);

    /// <summary>The app pauses or quits.</summary>
    void Suspend();

    void Resume();

    /// <summary>Saves at once, on the device and in the cloud.</summary>
    void ForceSave();

    /// <summary>Ends when the device has all that was saved, or refuses it.</summary>
    Task Written => Task.CompletedTask;

    /// <summary>
    /// Saves at once, and ends when the cloud has all that has happened until now, however long that takes. Until then another device may go
    /// on without it. False when this game has ended before.
    /// </summary>
    Task<bool> SaveToCloud() => Task.FromResult(true);

    /// <summary>Ends the simulation without a word to the player. The device keeps what has happened.</summary>
    void Stop()
    {
    }
}
