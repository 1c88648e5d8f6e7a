namespace Studio.Game;

/// <summary>Uploads the player record to the cloud, every few minutes and on request.</summary>
public sealed partial class LocalSimulationManager
{
    private const double RemoteSaveFrequenceSeconds = 300;
    private const double SecondsBetweenTries = 30;

    /// <summary>
    /// How long to wait for running work when handing over. Changes that must be saved together take about one frame; if saving is prevented for
    /// longer, this is intentional.
    /// </summary>
    private const int FramesForWork = 3;

    private byte[]? _lastRemoteBytes;
    private double _lastRemoteSave = double.NegativeInfinity;
    private double _lastRemoteTry = double.NegativeInfinity;
    private bool _hasArchived;
    private int _lastUploadBegun;
    private int _lastUploadDone;

    /// <summary>
    /// Incremented with each batch of commands. The other two contain its value at the last save and at the last successful upload.
    /// </summary>
    private int _changes;
    private int _changesSaved;
    private int _changesInCloud = -1;

    /// <summary>Callers waiting for changes to reach the cloud.</summary>
    private readonly List<(int Changes, TaskCompletionSource<bool> Arrival)> _awaited = [];

    /// <summary>Completes when all running uploads have finished. Can be awaited before closing the app.</summary>
    public Task RemoteSave { get; private set; } = Task.CompletedTask;

    private bool IsSaveStateRemoteStale => Now - _lastRemoteSave >= RemoteSaveFrequenceSeconds;

    /// <summary>True if the last upload has succeeded.</summary>
    private bool HasUploaded => RemoteSave.IsCompleted && _lastRemoteSave >= _lastRemoteTry;

    /// <summary>True while an upload is running. If it is still running when the next one is due, it is considered lost and ignored.</summary>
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

    /// <summary>Ends the simulation so that another device can take over. Completes when all changes have been uploaded.</summary>
    /// <param name="tell">Notifies the player. Called before the simulation stops.</param>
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

    /// <summary>True if a caller is still waiting and the last upload has failed, so that it must be retried.</summary>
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

    /// <summary>Uploads the last save of the device. Errors are logged, and the next save tries again.</summary>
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

            // Read this after the wait above. The upload is timestamped now, so it must contain the latest save.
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
                // A later, forced upload finished before this one, so the older data may have overwritten the newer data. Upload again.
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
