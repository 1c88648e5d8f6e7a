namespace Studio.Game;

/// <summary>
/// Runs commands on this device, on the player record stored here. Commands run in batches. Those enqueued while a batch is running, or while its
/// listeners and callers are notified, run in the next batch.
/// </summary>
public sealed partial class LocalSimulationManager : ISimulationManager
{
    private const int MAX_CHAINED_COMMAND_DEPTH = 10;

    private static readonly Logger _log = Logger.For<LocalSimulationManager>();

    private readonly CommandQueue _queue = new();
    private readonly SimulationPanic _panic = new();
    private readonly CommandBatchRunner _runner;
    private string? _sessionId;
    private Player? _activePlayer;
    private bool _isExecutingCommandBatch;
    private bool _isRecordChanging;

    public LocalSimulationManager() => _runner = new(_log, () => _forceSave = true, () => _lastSave = double.NegativeInfinity);

    public Task<PlayerCommandResult> EnqueueCommand(PlayerCommand command) => Enqueue([command])[0];

    public Task<PlayerCommandResult[]> EnqueueTogether(IReadOnlyList<PlayerCommand> commands) => Task.WhenAll(Enqueue(commands));

    public void Update() => Update(0);

    public void Resume()
    {
    }

    public void Panic(string reason) => _panic.Panic(reason);

    public void Stop()
    {
        if (!_panic.IsPanicked && _isDirty && PersistenceEnabled && !_isRecordChanging && _activePlayer is not null)
        {
            DoSaveBack();
        }

        _panic.Stop();
        AnswerAwaited(_ => true, result: false);
    }

    private List<Task<PlayerCommandResult>> Enqueue(IReadOnlyList<PlayerCommand> commands)
    {
        if (_panic.IsPanicked)
        {
            return [.. commands.Select(_ => _panic.Refuse())];
        }

        ServiceLocator.Time.Update();
        var results = commands.Select(command => _queue.Add(command, _sessionId ?? CommandQueue.NewId())).ToList();
        Update();
        foreach (var command in commands)
        {
            ServiceLocator.ViewEvents.RaiseEvent(
                new ViewEvent { CommandEnqueued = new() { CommandName = command.PlayerCommandInternalCase.ToString() } });
        }

        return results;
    }

    private void Update(int depth)
    {
        if (!_panic.IsPanicked)
        {
            GoOn(depth);
        }
    }

    private void GoOn(int depth)
    {
        if (HasWork)
        {
            // Not awaited, because it logs its own errors.
            _ = ProcessQueue();
        }

        if (HasWork)
        {
            if (depth < MAX_CHAINED_COMMAND_DEPTH)
            {
                Update(depth + 1);
            }
            else
            {
                _log.Error($"Simulation Manager reached a chained event depth of {MAX_CHAINED_COMMAND_DEPTH} and gave up processing updates - this indicates that you have an infinite command loop. Queue: {_queue}");
            }
        }

        SaveBackIfNecessary();
    }

    /// <summary>True if there are pending commands that can run now. Commands enqueued before the player is loaded wait until then.</summary>
    private bool HasWork => _queue.Count > 0 && !_isExecutingCommandBatch && _activePlayer is not null && !_panic.IsPanicked;

    private async Task ProcessQueue()
    {
        _isExecutingCommandBatch = true;

        // Stays true after a failure, so that a partially changed record is never saved.
        _isRecordChanging = true;
        try
        {
            var batch = _queue.MakeBatch();
            var run = ProcessCommandBatch(batch);
            bool hasWaited = !run.IsCompleted;
            var batchResult = await run;
            _queue.Remove(batch);
            _isDirty = _hasNews = true;
            _changes++;
            _isRecordChanging = false;
            _queue.Answer(batchResult, _activePlayer);
            _isExecutingCommandBatch = false;
            if (hasWaited)
            {
                // The update that started this batch has already finished, so process the next commands here.
                GoOn(0);
            }
        }
        catch (Exception e)
        {
            _log.Error($"Caught exception processing queue {e}");
            Panic($"Queue processing error {e.Message}");
        }
    }

    private async ValueTask<PlayerCommandBatchResult> ProcessCommandBatch(PlayerCommandBatch batch)
    {
        var batchResult = await _runner.Run(batch, _activePlayer!);
        if (!batchResult.AllSuccessful)
        {
            var command = batch.Commands[batchResult.Results.Count - 1];
            string message = batchResult.Results[^1].ErrorMessage;
            Stats.Count(
                StatsAction.command_failed,
                (StatsProp.command_type, nameof(PlayerCommand)),
                (StatsProp.command_name, command.Implementation.GetType().Name),
                (StatsProp.message, message));
            _log.Error($"{nameof(PlayerCommand)} command failed - {message}");
            Panic(message);
        }

        return batchResult;
    }
}
