/*
 * Decides which copy of the player's record a session continues with: the device's, the cloud's or
 * a new one. Init opens both copies, lets the player choose if both were played, and turns down
 * unusable ones before it writes a record. The accepted record is activated, then saved on the
 * device, then uploaded; the save needs _payload, _activePlayer and _ancestors to be set by then.
 * Reset later swaps in a fresh record along the same path.
 */
using System.Globalization;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>Loads the player record when the app starts.</summary>
public sealed partial class LocalSimulationManager
{
    /// <summary>The text key of the message.</summary>
    private const string UnreadableSaveBodyKey = "The save in the cloud can't be read.";

    private string _applicationVersion = "";
    private long _playerId;

    /// <summary>
    /// Asks players who have made separate progress on two devices which record to keep. Returns true for the one on this device, or null if the game
    /// ends meanwhile.
    /// </summary>
    public Func<Player, Player, Task<bool?>> ChooseRecord { get; set; } = SaveChoiceDialog.Display;

    /// <summary>
    /// The folder depends on GameDataVersion, so a change of that constant makes the game look in a
    /// different folder and no longer find the earlier saves.
    /// </summary>
    private static string DataPath => Path.Combine(GameApp.Current.DataFolder, string.Create(CultureInfo.InvariantCulture, $"SaveData-{GameConstants.GameDataVersion}"));

    private static string ActivePlayerPath => Path.Combine(DataPath, "active_player.txt");

    /// <summary>
    /// Expected obstacles are returned as a result, whereas a local file that can't be read or a
    /// damaged cloud copy that was chosen throws.
    /// </summary>
    public async Task<SimulationInitializationResult> Init(long gameAccountId, string applicationVersion, ISaveStateManager saveStateManager)
    {
        _payload = new PlayerPayload(Environment.Current);
        _saveStateManager = saveStateManager;
        _applicationVersion = applicationVersion;
        _playerId = gameAccountId;
        // Without an active player, SaveBackIfNecessary does nothing, so the previous session's
        // record can't be saved during the awaits below.
        _activePlayer = null;
        _lastPlayerBytes = null;
        _sessionId = CommandQueue.NewId();
        _queue.StartSession();

        var localData = LoadLocalData();
        var remoteData = await LoadRemoteData();
        // Fails even if the local copy is good, because the two can't be compared without knowing
        // what the cloud holds.
        if (remoteData.EncounteredError)
        {
            return new() { ErrorMessage = "Failed to fetch remote player data" };
        }

        var local = SaveCopy.Open(localData.SaveState, _payload, applicationVersion);
        var remote = SaveCopy.Open(remoteData.SaveState, _payload, applicationVersion);
        var chosen = SaveCopy.Choose(local, remote);
        if (SaveCopy.AreBothPlayed(local, remote))
        {
            // Checked before asking, so that players aren't offered a cloud record that this
            // version would then refuse.
            if (remote.IsOfNewerVersion)
            {
                return new() { UpgradeRequired = true };
            }

            if (await ChooseRecord(local.Player!, remote.Player!) is not { } isLocal)
            {
                return new() { ErrorMessage = "The player didn't choose between the local and the remote save" };
            }

            chosen = isLocal ? local : remote;
            // Must precede the save below, so that gifts from the rejected record are written with
            // the chosen one.
            chosen.Player!.TakeOverGifts((isLocal ? remote : local).Player!);
        }

        // Logged before the checks below, so that the log also explains a start that they end.
        LogChoice(local, remote, chosen);
        // A local copy of a newer version is still used if its Player could be read. A cloud copy
        // of a newer version never is.
        if (chosen is { IsOfNewerVersion: true } && (chosen == remote || chosen.Player is null))
        {
            return new() { UpgradeRequired = true };
        }

        if (chosen is { IsDamaged: true } && chosen == remote)
        {
            throw new InvalidDataException(UnreadableSaveBodyKey, chosen.Error);
        }

        var player = chosen?.Player;
        // Loading uses the account id for the file name, but saving uses the record's own id, so a
        // mismatch would write to another player's file.
        if (player is not null && player.Id != gameAccountId)
        {
            _log.Error("Id mismatch on disk");
            return new() { ErrorMessage = "Id Mismatch" };
        }

        // Must come before either path below saves, because the new file gets the same name as the
        // damaged one.
        if (localData.EncounteredError || local is { IsDamaged: true })
        {
            SetDamagedCopyAside(PlayerPath(gameAccountId));
        }

        if (player is null)
        {
            return CreateNewPlayer();
        }

        if ((chosen == local ? remote : local)?.Player is { } other)
        {
            player.Replace(other);
        }

        // A local record keeps its list of ancestors. A cloud record starts a new list with its
        // own payload, the first entry, which Add never drops. The save below stores the list.
        _ancestors = chosen == local ? local!.Ancestors : new CloudAncestors();
        if (chosen == remote)
        {
            _ancestors.Add(remote!.Payload.Span);
        }

        Activate(player);
        _log.Info($"Successfully loaded player {player.Id}");
        // This only starts the write. HasWritingFailed picks up an error later, so the start
        // succeeds regardless.
        SavePlayerBlobToDisk();
        StartRemoteSaveBack();
        return new() { Successful = true, PlayerState = player };
    }

    /// <summary>
    /// Needs an earlier Init. Leaves _ancestors as it is, unlike CreateNewPlayer, so earlier
    /// uploads still count as ancestors of the new record.
    /// </summary>
    public Task<bool> Reset()
    {
        // Keep the version and progress counts of the old record. Otherwise, a copy of it would be considered more advanced than the new record.
        int saveVersion = _activePlayer?.SaveVersion ?? 0;
        IEnumerable<DevicePlays> plays = _activePlayer?.Plays ?? [];
        Activate(Player.Create(GameTime.Now, _playerId));
        // If the old version was 40, the new record is first saved as 41, because
        // SavePlayerBlobToDisk increments it.
        _activePlayer!.SaveVersion = saveVersion;
        _activePlayer.Plays.Add(plays);
        _activePlayer.NotePlay();
        SaveNewPlayer();
        return Task.FromResult(true);
    }

    private static string PlayerPath(long playerId) => Path.Combine(DataPath, string.Create(CultureInfo.InvariantCulture, $"{playerId}.bytes"));

    private SimulationInitializationResult CreateNewPlayer()
    {
        _ancestors = new CloudAncestors();
        Activate(Player.Create(GameTime.Now, _playerId));
        SaveNewPlayer();
        return new() { Successful = true, DidCreateNewPlayer = true, PlayerState = _activePlayer };
    }

    /// <summary>Saves a new player. If this fails on the device, the record is only kept in the cloud.</summary>
    private void SaveNewPlayer()
    {
        SavePlayerBlobToDisk();
        SavePlayerPointer(_activePlayer!);
        _log.Info($"Created a new player a new player id {_playerId}");
        StartRemoteSaveBack();
    }

    private static void SetDamagedCopyAside(string path)
    {
        try
        {
            GameFile.SetAside(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"Failed to set the damaged copy aside {e.Message}");
        }
    }

    /// <summary>
    /// The field is assigned last, so if Init throws, saves don't see a half-prepared record.
    /// </summary>
    private void Activate(Player player)
    {
        player.UtcOffsetSeconds = (int)GameApp.Current.Clock.UtcOffset.TotalSeconds;
        player.Init(ServiceLocator.GlobalEntityTemplateManager, GameTime.Now);
        _activePlayer = player;
    }

    /// <summary>Throws if the file can't be read at the moment, because it may not be damaged. The start then fails with an error message.</summary>
    private LoadSaveStateResult LoadLocalData()
    {
        // Writes run in the background, so without this wait an older state could be read.
        FinishWriting();
        // Stays outside the try block: a read error caught there would mark an intact file as
        // damaged and have it set aside.
        byte[] bytes = GameFile.Read(PlayerPath(_playerId)) ?? [];
        try
        {
            return new(bytes.Length == 0 ? null : SaveState.Parser.ParseFrom(bytes), false);
        }
        catch (Exception e)
        {
            _log.Error($"Caught exception parsing local data {e.Message} {e.StackTrace}");
            _log.Error("Failed to parse local player data");
            return new(null, true);
        }
    }

    private async Task<LoadSaveStateResult> LoadRemoteData()
    {
        var fetched = await _saveStateManager!.Fetch(Environment.Current.MainPlayerStateBlobName);
        if (!fetched.Successful)
        {
            _log.Error("Failed to fetch remote data");
        }

        return new(fetched.State, !fetched.Successful);
    }

    private static void LogChoice(SaveCopy? local, SaveCopy? remote, SaveCopy? chosen)
    {
        if (remote is { HasTime: false })
        {
            _log.Error("Remote save state had empty last modified version");
        }

        if (local is { HasTime: false })
        {
            _log.Error("Local save state had empty last modified version");
        }

        if (local?.Error is not null)
        {
            _log.Error($"Failed to parse local player data {local.Error}");
        }

        if (remote?.Error is not null)
        {
            _log.Error($"Failed to parse remote player data {remote.Error}");
        }

        if (chosen is not null)
        {
            _log.Info(chosen == local
                ? $"Using local state since we have a newer version {local.LastModified} vs {remote?.LastModified}"
                : "Using remote state since it is up to date");
        }
    }

    /// <summary>
    /// A null SaveState without an error means that there is no copy, which is normal for a new
    /// player. With an error, the copy couldn't be parsed or fetched.
    /// </summary>
    private sealed record LoadSaveStateResult(SaveState? SaveState, bool EncounteredError);
}
