namespace Studio.Game;

/// <summary>The envelope of a change to the player's state. It contains a header and the actual command record.</summary>
public sealed partial class PlayerCommand
{
    private DateTime? _commandTime;

    /// <summary>The game time at which the command was enqueued. Cached on first access.</summary>
    public DateTime CommandTime => _commandTime ??= Header.CreatedOn.ToDateTime();

    /// <summary>The contained command record, which implements the command.</summary>
    internal IPlayerCommand Implementation => playerCommandInternal_ as IPlayerCommand
        ?? throw new InvalidOperationException($"There is no handler for the command {PlayerCommandInternalCase}");

    internal Type? RecordType => playerCommandInternal_?.GetType();

    /// <summary>Passes the command to the simulation, which runs it in the next batch.</summary>
    /// <returns>The command's result, which is available when its batch has completed. A failure if the simulation has ended after a panic.</returns>
    public Task<PlayerCommandResult> Enqueue() => ServiceLocator.SimulationManager.EnqueueCommand(this);

    /// <summary>Runs several commands in the same batch, so that either all or none of them are saved.</summary>
    /// <returns>The results, in the same order.</returns>
    public static Task<PlayerCommandResult[]> EnqueueTogether(params PlayerCommand[] commands) =>
        ServiceLocator.SimulationManager.EnqueueTogether(commands);
}
