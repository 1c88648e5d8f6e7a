namespace Studio.Game;

/// <summary>The envelope of every change of the player's state: who sent it and when, and one command record.</summary>
public sealed partial class PlayerCommand
{
    private DateTime? _commandTime;

    /// <summary>The game time at which the command was enqueued. It never changes once read.</summary>
    public DateTime CommandTime => _commandTime ??= Header.CreatedOn.ToDateTime();

    /// <summary>The command record that runs, whatever its case.</summary>
    internal IPlayerCommand Implementation => playerCommandInternal_ as IPlayerCommand
        ?? throw new InvalidOperationException($"Nothing runs a command of the case {PlayerCommandInternalCase}");

    internal Type? RecordType => playerCommandInternal_?.GetType();

    /// <summary>Hands the command to the simulation, which runs it in the next batch.</summary>
    /// <returns>The command's result, after its batch. After a panic it is a failure.</returns>
    public Task<PlayerCommandResult> Enqueue() => ServiceLocator.SimulationManager.EnqueueCommand(this);

    /// <summary>Hands over commands that run in one batch, so that no save keeps some of them without the others.</summary>
    /// <returns>Their results, in order.</returns>
    public static Task<PlayerCommandResult[]> EnqueueTogether(params PlayerCommand[] commands) =>
        ServiceLocator.SimulationManager.EnqueueTogether(commands);
}
