using System.Globalization;
using System.Text;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>How the player's record is kept: on the device every few seconds of play, in the cloud every few minutes.</summary>
public sealed partial class LocalSimulationManager
{
    private const double SaveFrequencySeconds = 10;
    private const double RemoteSaveFrequenceSeconds = 300;

    private PlayerPayload? _payload;
    private ISaveStateManager? _saveStateManager;
    private bool _isDirty = true;

    /// <summary>Something has changed since the last attempt to save. A device that keeps nothing isn't asked again and again while the game rests.</summary>
    private bool _hasNews = true;
    private bool _forceSave;
    private CloudAncestors _ancestors = new();
    private byte[]? _lastPlayerBytes;
    private byte[]? _lastRemoteBytes;
    private double _lastSave = double.NegativeInfinity;
    private double _lastRemoteSave = double.NegativeInfinity;
    private double _lastRemoteTry = double.NegativeInfinity;
    private bool _hasArchived;
    private int _lastUploadBegun;
    private int _lastUploadDone;
    private int _holds;

    public bool PersistenceEnabled { get => field && _holds == 0; set; } = true;

    /// <summary>The uploads that still run. Who closes the app can wait for them.</summary>
    public Task RemoteSave { get; private set; } = Task.CompletedTask;

    private static double Now => GameApp.Current.Clock.RealTime;

    private bool IsSaveStateStale => Now - _lastSave >= SaveFrequencySeconds;

    private bool IsSaveStateRemoteStale => Now - _lastRemoteSave >= RemoteSaveFrequenceSeconds;

    /// <summary>An upload that runs on until the next one is due has lost its connection, and may never end.</summary>
    private bool IsSavingRemotely => !RemoteSave.IsCompleted && Now - _lastRemoteTry < RemoteSaveFrequenceSeconds;

    public IDisposable HoldSaves()
    {
        _holds++;
        return new SavesHold(() => _holds--);
    }

    public void Suspend()
    {
        _log.Info($"Application is pausing or quitting, forcing save back {_isDirty}");
        ForceSave();
    }

    public void ForceSave()
    {
        if (!_panic.IsPanicked)
        {
            _forceSave = true;
            SaveBackIfNecessary();
        }
    }

    public async Task<bool> Save()
    {
        while (_isRecordChanging)
        {
            await GameApp.Current.Waits.NextFrame();
        }

        ForceSave();
        if (!_isDirty)
        {
            return true;
        }

        byte[]? saved = _lastPlayerBytes;
        await RemoteSave;
        return saved is not null && _lastRemoteBytes == saved;
    }

    private void SaveBackIfNecessary()
    {
        if (!PersistenceEnabled || _isRecordChanging || _activePlayer is null)
        {
            return;
        }

        bool isForced = _forceSave;
        bool isDue = _isDirty && (isForced || (_hasNews && IsSaveStateStale));
        if (isDue && !DoSaveBack())
        {
            // What the device can't keep must reach the cloud.
            isForced = true;
        }

        // A forced save also uploads what was saved on the device a moment ago.
        if (isForced ? isDue || _lastRemoteBytes != _lastPlayerBytes : isDue && IsSaveStateRemoteStale && !IsSavingRemotely)
        {
            StartRemoteSaveBack();
        }

        _forceSave = false;
    }

    private bool DoSaveBack()
    {
        _lastSave = Now;
        _hasNews = false;
        if (!SavePlayerBlobToDisk())
        {
            return false;
        }

        _isDirty = false;
        _log.Info($"Saved back player blob at version {_activePlayer!.SaveVersion}");
        return true;
    }

    /// <summary>Writes the record to the device. When only the device fails, the game goes on and the cloud keeps the record.</summary>
    private bool SavePlayerBlobToDisk()
    {
        _activePlayer!.SaveVersion++;
        try
        {
            _activePlayer.LastSaveDate = Timestamp.FromDateTime(GameTime.Now);
            _lastPlayerBytes = _payload!.Write(_activePlayer);
            var state = new SaveState
            {
                ApplicationVersion = _applicationVersion,
                LastModified = Timestamp.FromDateTime(_saveStateManager!.TimeProvider.GetGameTime()),
                PayLoad = UnsafeByteOperations.UnsafeWrap(_lastPlayerBytes),
                MetaData = _ancestors.Write(),
            };
            GameFile.WriteWhole(PlayerPath(_activePlayer.Id), state.ToByteArray());
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"Caught error saving blob to disk {e}");
            DiskTrouble.Report(e);
            return false;
        }
        catch (Exception e)
        {
            _log.Error($"Caught error saving blob to disk {e}");
            Panic($"Save failure {e}");
            return false;
        }
    }

    private static void SavePlayerPointer(Player player)
    {
        try
        {
            GameFile.WriteWhole(ActivePlayerPath, Encoding.UTF8.GetBytes(player.Id.ToString(CultureInfo.InvariantCulture)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"Caught error saving active player point to disk {e}");
        }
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
            if (!await _saveStateManager.ValidateSession())
            {
                _log.Error("Session became invalid. Preventing save back");
                return;
            }

            // Taken after the wait: the cloud's copy is stamped now, and must not look newer than a save that it lacks.
            byte[] payload = _lastPlayerBytes;
            int upload = ++_lastUploadBegun;
            string blobName = Environment.Current.MainPlayerStateBlobName;
            _ancestors.Add(payload);
            if (await _saveStateManager.Save(blobName, payload))
            {
                _lastRemoteSave = Now;
                _lastRemoteBytes = payload;
                _ancestors.Confirm(payload);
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
