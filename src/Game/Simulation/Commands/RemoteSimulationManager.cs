/*
 * Queues commands, applies each batch to the local player record, then posts the same batch to the
 * server and answers the callers with the server's results. Init must come first, because it sets
 * the session id and tokens and fetches the player through a handshake command that takes this
 * same route. Only one batch is in progress at a time; commands added meanwhile wait in the queue
 * until ProcessQueue calls Update again. A failed local run, exhausted retries or an exception
 * ends the simulation through the shared SimulationPanic, after which new commands are refused.
 */
using Google.Protobuf;

namespace Studio.Game;

/// <summary>
/// A simulation managed by a server. Commands run here immediately, so that the player doesn't have to wait, and then on the server, which returns
/// their results. The player record is loaded from the server, and nothing is saved on the device.
/// </summary>
public sealed class RemoteSimulationManager : ISimulationManager
{
    private const int RetryLimit = 3;
    private const int RetryPauseMilliseconds = 250;

    private static readonly Logger _log = Logger.For<RemoteSimulationManager>();

    private readonly CommandQueue _queue = new();
    private readonly SimulationPanic _panic = new();
    private readonly CommandBatchRunner _runner = new(_log) { SkipsServerOnly = true };
    private string? _sessionId;
    private string? _gameSessionToken;
    private string? _userSessionToken;
    private Player? _activePlayer;
    private bool _isExecutingCommandBatch;
    private bool _persistenceEnabled = true;

    public bool PersistenceEnabled
    {
        get => _persistenceEnabled;
        set
        {
            _persistenceEnabled = value;
            throw new InvalidOperationException("Suspending persistence isn't supported on this yet");
        }
    }

    /// <summary>Loads the player record from the server. The arguments aren't used.</summary>
    public async Task<SimulationInitializationResult> Init(long gameAccountId, string applicationVersion, ISaveStateManager saveStateManager)
    {
        _sessionId = CommandQueue.NewId();
        _queue.StartSession();
        _userSessionToken = ServiceLocator.UserAccountManager.UserSessionToken;
        _gameSessionToken = ServiceLocator.UserAccountManager.GameSessionToken;
        // The session id must be set before this, since EnqueueCommand stamps it on the command.
        // The player is still null while the handshake runs, so the record can only come from the
        // server's answer.
        var handshake = await InitialHandshakeCommand.Create(GameState.ApplicationStartTime).Enqueue();
        _activePlayer = handshake.InitialHandshakeResult?.PlayerState;
        _activePlayer?.Init(ServiceLocator.GlobalEntityTemplateManager, GameTime.Now);
        if (_activePlayer is null)
        {
            _log.Error("Failed to initialize account properly");
            return new();
        }

        _log.Info($"Completed initialization - active player is {_activePlayer.LoginCount} _ {_activePlayer.Id}");
        return new() { Successful = true, PlayerState = _activePlayer };
    }

    public Task<PlayerCommandResult> EnqueueCommand(PlayerCommand command)
    {
        if (_panic.IsPanicked)
        {
            return _panic.Refuse();
        }

        var result = _queue.Add(command, _sessionId!);
        Update();
        return result;
    }

    public Task<bool> Reset() => Task.FromResult(true);

    public void Update()
    {
        // Commands added while a batch is at the server stay queued here, which keeps batches in
        // order.
        if (!_panic.IsPanicked && _queue.Count > 0 && !_isExecutingCommandBatch)
        {
            // Not awaited, because it logs its own errors.
            _ = ProcessQueue();
        }
    }

    public void Panic(string reason) => _panic.Panic(reason);

    public void Stop() => _panic.Stop();

    public void Suspend() => _log.Info("Application is pausing or quitting");

    public void Resume()
    {
    }

    public void ForceSave()
    {
    }

    private async Task ProcessQueue()
    {
        // Set before the first await, so that an Update during the local run or the post can't
        // start a second batch. It is cleared only after the server has answered.
        _isExecutingCommandBatch = true;
        try
        {
            var batch = _queue.MakeBatch();
            // Protobuf string fields reject null, so a missing token is sent as an empty string.
            batch.Header.SessionToken = _gameSessionToken ?? "";
            batch.Header.AccountSessionToken = _userSessionToken ?? "";
            await ProcessCommandBatchLocally(batch);
            // Null means that the retries ran out and the simulation has panicked; the flag then
            // stays set and no further batch starts.
            if (await PostWithRetries(batch) is { } batchResult)
            {
                _queue.Answer(batchResult, _activePlayer);
                _isExecutingCommandBatch = false;
                // Starts the commands that arrived while this batch was in progress, as nothing
                // else here would do so before the next Update.
                Update();
            }
        }
        catch (Exception e)
        {
            _log.Error($"Caught exception processing queue {e}");
            Panic($"Queue processing error {e.Message}");
        }
    }

    private async Task ProcessCommandBatchLocally(PlayerCommandBatch batch)
    {
        var batchResult = await _runner.Run(batch, _activePlayer!);
        // Removed before the post, so the queue then holds only commands for later batches.
        // Retries reuse the batch object itself.
        _queue.Remove(batch);
        if (!batchResult.AllSuccessful)
        {
            string message = batchResult.Results[^1].ErrorMessage;
            Panic(message);
        }

        // Raised after the local run, so listeners don't wait for the server.
        _activePlayer?.RaiseEventsNow(batchResult.Results.SelectMany(result => result.ModelEvents).ToList());
    }

    /// <summary>Sends a batch, and retries on failure. The server recognizes repeated batches by their id.</summary>
    private async Task<PlayerCommandBatchResult?> PostWithRetries(PlayerCommandBatch batch)
    {
        for (int retries = 0; ; retries++)
        {
            var batchResult = await PostCommandBatchToServer(batch);
            if (batchResult.AllSuccessful)
            {
                return batchResult;
            }

            // Checked after a failed post, so with a limit of 3 there are up to four posts
            // (retries 0 to 3) and three pauses between them.
            if (retries == RetryLimit)
            {
                _log.Error("Batch failed after multiple attempts, giving up");
                Panic("Failed to process command");
                return null;
            }

            _log.Error("Failed to process batch, trying again in 250ms");
            await GameApp.Current.Waits.Lasting.Milliseconds(RetryPauseMilliseconds);
        }
    }

    private static async Task<PlayerCommandBatchResult> PostCommandBatchToServer(PlayerCommandBatch batch)
    {
        var response = await ServiceLocator.Requests.Post(
            GameApp.Current.Settings.CommandServiceUrl, batch.ToByteArray(), cacheBust: true, retry: true, binaryResponse: true);
        try
        {
            // A failed request gives an empty result instead of an exception, as does an
            // unreadable response below, so PostWithRetries only has to look at AllSuccessful.
            return response.Success ? RecordReader.Read<PlayerCommandBatchResult>(response.Bytes) : new();
        }
        catch (InvalidProtocolBufferException e)
        {
            _log.Error($"Failed to parse batch response from server, {e.Message}");
            return new();
        }
    }
}
