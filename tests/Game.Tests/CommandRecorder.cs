/*
 * Stands in for the simulation where a test only needs to know which commands were enqueued; they
 * are kept in order and have no effect on the player.
 */
namespace Studio.Game.Tests;

/// <summary>Records commands without running them.</summary>
internal sealed class CommandRecorder : ISimulationManager
{
    public List<PlayerCommand> Commands { get; } = [];

    public bool PersistenceEnabled { get; set; }

    public Task<SimulationInitializationResult> Init(long gameAccountId, string applicationVersion, ISaveStateManager saveStateManager) =>
        throw new NotSupportedException();

    /// <summary>
    /// Completes at once with success, so code that awaits the result carries on as if the command
    /// had run.
    /// </summary>
    public Task<PlayerCommandResult> EnqueueCommand(PlayerCommand command)
    {
        Commands.Add(command);
        return Task.FromResult(PlayerCommandResult.OK());
    }

    public Task<bool> Reset() => throw new NotSupportedException();

    public void Update()
    {
    }

    public void Panic(string reason)
    {
    }

    public void Suspend()
    {
    }

    public void Resume()
    {
    }

    public void ForceSave()
    {
    }
}
