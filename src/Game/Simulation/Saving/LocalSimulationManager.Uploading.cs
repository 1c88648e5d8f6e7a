namespace Studio.Game;

/// <summary>How the player's record gets to the cloud: every few minutes, and when somebody waits for it.</summary>
public sealed partial class LocalSimulationManager
{
    private const double RemoteSaveFrequenceSeconds = 300;
    private const double SecondsBetweenTries = 30;

    /// <summary>What belongs together lasts a frame; who holds saves back for longer means it.</summary>
    private const int FramesForWork = 3;

    private byte[]? _lastRemoteBytes;
    private double _lastRemoteSave = double.NegativeInfinity;
    private double _lastRemoteTry = double.NegativeInfinity;
    private bool _hasArchived;
    private int _lastUploadBegun;
    private int _lastUploadDone;

    /// <summary>Grows with each batch of commands. The last save, and the cloud, have all up to these.</summary>
    private int _changes;
    private int _changesSaved;
    private int _changesInCloud = -1;

    /// <summary>Who waits until the cloud has all up to a change.</summary>
    private readonly List<(int Changes, TaskCompletionSource<bool> Arrival)> _awaited = [];

    /// <summary>The uploads that still run. Who closes the app can wait for them.</summary>
    public Task RemoteSave { get; private set; } = Task.CompletedTask;

    private bool IsSaveStateRemoteStale => Now - _lastRemoteSave >= RemoteSaveFrequenceSeconds;

    /// <summary>The cloud has taken the last save that was sent.</summary>
    private bool HasUploaded => RemoteSave.IsCompleted && _lastRemoteSave >= _lastRemoteTry;

    /// <summary>An upload that runs on until the next one is due has lost its connection, and may never end.</summary>
    private bool IsSavingRemotely => !RemoteSave.IsCompleted && Now - _lastRemoteTry < RemoteSaveFrequenceSeconds;

    public Task<bool> SaveToCloud()
    {
        int wanted = _changes + (_isRecordChanging ? 1 : 0);
        if (_panic.IsPanicked || _changesInCloud >= wanted)
        {
            return Task.FromResult(_changesInCloud >= wanted);
        }

        var arrival = new TaskCompletionSource<bool>();
        _awaited.Add((wanted, arrival));
        ForceSave();
        return arrival.Task;
    }

    /// <summary>Ends the simulation for another device, which finds all that has happened here once this ends.</summary>
    /// <param name="tell">Tells the player, before anybody hears that nothing more happens here.</param>
    public async Task HandOver(Action tell)
    {
        for (int frames = 0; frames < FramesForWork && (!PersistenceEnabled || _isRecordChanging); frames++)
        {
            await GameApp.Current.Waits.NextFrame();
        }

        tell();
        Stop();
        if (_lastRemoteBytes != _lastPlayerBytes)
        {
            StartRemoteSaveBack();
        }

        await RemoteSave;
    }

    /// <summary>Somebody still waits for the cloud, which didn't take the last upload.</summary>
    private bool IsUploadAwaited => _awaited.Count > 0 && RemoteSave.IsCompleted && Now - _lastRemoteTry >= SecondsBetweenTries;

    private void AnswerAwaited(Predicate<int> isDone, bool result)
    {
        var done = _awaited.FindAll(awaited => isDone(awaited.Changes));
        _awaited.RemoveAll(done.Contains);
        done.ForEach(awaited => awaited.Arrival.SetResult(result));
    }

    private void StartRemoteSaveBack()
    {
        var running = IsSavingRemotely ? RemoteSave : Task.CompletedTask;
        _lastRemoteTry = Now;
        RemoteSave = Task.WhenAll(running, DoRemoteSaveBack());
    }

    /// <summary>Uploads the last save of the device. It logs its failures; a later save tries again.</summary>
    private async Task DoRemoteSaveBack()
    {
        if (_saveStateManager is null || _lastPlayerBytes is null)
        {
            return;
        }

        try
        {
            if (await _saveStateManager.ValidateSession() is not true and var answer)
            {
                if (answer is false)
                {
                    _log.Error("Session became invalid. Preventing save back");
                }

                return;
            }

            // Taken after the wait: the cloud's copy is stamped now, and must not look newer than a save that it lacks.
            byte[] payload = _lastPlayerBytes;
            int changes = _changesSaved;
            int upload = ++_lastUploadBegun;
            string blobName = Environment.Current.MainPlayerStateBlobName;
            _ancestors.Add(payload);
            if (await _saveStateManager.Save(blobName, payload))
            {
                _lastRemoteSave = Now;
                _lastRemoteBytes = payload;
                _changesInCloud = Math.Max(_changesInCloud, changes);
                _ancestors.Confirm(payload);
                AnswerAwaited(change => change <= _changesInCloud, result: true);
            }

            if (upload < _lastUploadDone)
            {
                // A forced upload overtook this one, whose older bytes may have arrived last.
                await DoRemoteSaveBack();
                return;
            }

            _lastUploadDone = upload;
            if (!_hasArchived)
            {
                _hasArchived = true;
                await _saveStateManager.Archive(blobName, payload);
            }
        }
        catch (Exception e)
        {
            _log.Error($"Caught exception during remote save back {e}");
        }
    }
}
