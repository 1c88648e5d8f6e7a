using System.Globalization;
using System.Text;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>Saves the player record on the device, every few seconds during play.</summary>
public sealed partial class LocalSimulationManager
{
    private const double SaveFrequencySeconds = 10;

    /// <summary>
    /// The number of consecutive failures after which the player is notified. Occasional failures are normal, because another program may lock the
    /// file.
    /// </summary>
    private const int FailuresToTell = 3;

    private PlayerPayload? _payload;
    private ISaveStateManager? _saveStateManager;
    private bool _isDirty = true;

    /// <summary>
    /// True if something changed since the last attempt to save. Prevents endless retries on a device that can't save while nothing changes.
    /// </summary>
    private bool _hasNews = true;
    private bool _forceSave;
    private CloudAncestors _ancestors = new();
    private byte[]? _lastPlayerBytes;
    private double _lastSave = double.NegativeInfinity;
    private int _holds;

    /// <summary>The current write operation, or null if its result has been handled.</summary>
    private Task<Exception?>? _writing;
    private int _failures;

    public Task Written => Writer.Written;

    public bool PersistenceEnabled { get => field && _holds == 0; set; } = true;

    private static SaveWriter Writer => GameApp.Current.Services.Own<SaveWriter>();

    private static double Now => GameApp.Current.Clock.RealTime;

    private bool IsSaveStateStale => Now - _lastSave >= SaveFrequencySeconds;

    public IDisposable HoldSaves()
    {
        _holds++;
        return new SavesHold(() => _holds--);
    }

    public void Suspend()
    {
        _log.Info($"Application is pausing or quitting, forcing save back {_isDirty}");
        ForceSave();
        FinishWriting();
    }

    /// <summary>Waits until all saves are written to the device, because the app may be about to close.</summary>
    public void FinishWriting() => Writer.Finish();

    public void ForceSave()
    {
        if (!_panic.IsPanicked)
        {
            _forceSave = true;
            SaveBackIfNecessary();
        }
    }

    private void SaveBackIfNecessary()
    {
        if (!PersistenceEnabled || _isRecordChanging || _activePlayer is null)
        {
            return;
        }

        // If saving on the device has failed, the record must be uploaded to the cloud.
        bool hasFailed = HasWritingFailed();
        bool isForced = _forceSave || IsUploadAwaited;
        bool isDue = _isDirty && (isForced || (_hasNews && IsSaveStateStale));
        if (isDue)
        {
            DoSaveBack();
        }

        // A forced save also uploads changes that were recently saved on the device.
        if (isForced || hasFailed ? isDue || _lastRemoteBytes != _lastPlayerBytes : isDue && IsSaveStateRemoteStale && !IsSavingRemotely)
        {
            StartRemoteSaveBack();
        }

        _forceSave = false;
    }

    private void DoSaveBack()
    {
        _lastSave = Now;
        _hasNews = false;
        if (SavePlayerBlobToDisk())
        {
            _isDirty = false;
            _log.Info($"Saved back player blob at version {_activePlayer!.SaveVersion}");
        }
    }

    /// <summary>
    /// Checks the result of the last save once. If saving on the device fails, the game continues and retries, while the record is kept in the cloud.
    /// </summary>
    private bool HasWritingFailed()
    {
        if (_writing is not { IsCompleted: true } ended)
        {
            return false;
        }

        _writing = null;
        if (ended.Result is not { } error)
        {
            _failures = 0;
            return false;
        }

        _log.Error($"Caught error saving blob to disk {error}");
        _isDirty = true;
        _failures++;
        _hasNews |= _failures < FailuresToTell;
        if (_failures >= FailuresToTell && !(GameApp.Current.HasOwnServices && HasUploaded))
        {
            // Not reported if services on this device still have the record, because then nothing is lost when the player leaves.
            DiskTrouble.Report(error);
        }

        return true;
    }

    /// <summary>Starts writing the current record to the device.</summary>
    private bool SavePlayerBlobToDisk()
    {
        _activePlayer!.SaveVersion++;
        try
        {
            _activePlayer.LastSaveDate = Timestamp.FromDateTime(GameTime.Now);
            _activePlayer.CountPlays(GameApp.Current.Device.UniqueIdentifier, GameTime.Now);
            _lastPlayerBytes = _payload!.Write(_activePlayer);
            _changesSaved = _changes;
            var state = new SaveState
            {
                ApplicationVersion = _applicationVersion,
                LastModified = Timestamp.FromDateTime(_saveStateManager!.TimeProvider.GetGameTime()),
                PayLoad = UnsafeByteOperations.UnsafeWrap(_lastPlayerBytes),
                MetaData = _ancestors.Write(),
            };
            string path = PlayerPath(_activePlayer.Id);
            byte[] contents = state.ToByteArray();
            var accounts = ServiceLocator.UserAccountManager;
            _writing = Writer.Write(() =>
            {
                try
                {
                    accounts.KeepIdentity();
                }
                finally
                {
                    GameFile.WriteWhole(path, contents);
                }
            });
            return true;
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
}
