using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The pending and running commands in the order in which they were enqueued, with the promises of their results.</summary>
internal sealed class CommandQueue
{
    private readonly List<PlayerCommand> _queue = [];
    private readonly Dictionary<string, TaskCompletionSource<PlayerCommandResult>> _promises = [];
    private int _sequenceId;

    public int Count => _queue.Count;

    /// <summary>Restarts the sequence ids at 0.</summary>
    public void StartSession() => _sequenceId = 0;

    /// <summary>Adds a command. Creates a new header for it, replacing any existing one.</summary>
    public Task<PlayerCommandResult> Add(PlayerCommand command, string sessionId)
    {
        command.Header = new()
        {
            CommandId = NewId(),
            CreatedOn = Timestamp.FromDateTime(ServiceLocator.Time.GameTime),
            SessionId = sessionId,
            SequenceId = _sequenceId,
        };
        _sequenceId++;
        var promise = new TaskCompletionSource<PlayerCommandResult>();
        _promises[command.Header.CommandId] = promise;
        _queue.Add(command);
        return promise.Task;
    }

    /// <summary>Creates a batch of all queued commands. They stay in the queue until <see cref="Remove"/> is called.</summary>
    public PlayerCommandBatch MakeBatch() => new()
    {
        Header = new()
        {
            BatchId = NewId(),
            Platform = Environment.Current.Platform,
            AppVersion = Environment.Current.AppVersion,
            CreatedOn = Timestamp.FromDateTime(ServiceLocator.Time.GameTime),
            DataVersion = ServiceLocator.GlobalEntityTemplateManager.LoadedVersion,
            ManifestVersion = ServiceLocator.Manifest.LoadedVersion,
        },
        Commands = { _queue },
    };

    /// <summary>Removes the commands of a completed batch. Commands added meanwhile are kept.</summary>
    public void Remove(PlayerCommandBatch batch) => _queue.RemoveRange(0, batch.Commands.Count);

    /// <summary>Notifies the player's listeners of the changes made by a batch, and then completes the promises of its commands.</summary>
    public void Answer(PlayerCommandBatchResult batchResult, Player? player)
    {
        var answers = batchResult.Results.Select(result => (Promise: TakePromise(result), Result: result)).ToList();
        player?.RaiseEventsNow(batchResult.Results.SelectMany(result => result.ModelEvents).ToList());
        foreach (var (promise, result) in answers)
        {
            promise?.SetResult(result);
        }
    }

    public override string ToString() => $"[{string.Concat(_queue.Select(command => $"{command.RecordType}, "))}]";

    public static string NewId() => Guid.NewGuid().ToString();

    private TaskCompletionSource<PlayerCommandResult>? TakePromise(PlayerCommandResult result) =>
        _promises.Remove(result.ForCommand?.CommandId ?? "", out var promise) ? promise : null;
}
