using System.Collections.Concurrent;
using System.Diagnostics;

namespace Studio.Backend;

/// <summary>Lets a game that is still open on another device save its progress before a new device takes over.</summary>
internal sealed class TakeOvers(Pushes pushes)
{
    private const int LookMilliseconds = 50;

    /// <summary>How long to wait for a game that isn't saving. It may be asleep or have lost its connection.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);

    /// <summary>
    /// How long to wait for a game that is saving, which can take a while on a slow connection. The waiting game repeats its request several times,
    /// and gives up after a minute.
    /// </summary>
    private static readonly TimeSpan _patienceWhileSaving = TimeSpan.FromSeconds(45);

    /// <summary>Players whose game was asked to close. The value is true if it is saving.</summary>
    private readonly ConcurrentDictionary<long, bool> _called = [];

    /// <summary>The number of saves that are being uploaded, for each player.</summary>
    private readonly ConcurrentDictionary<long, int> _uploads = [];

    /// <summary>Asks a player's open game to save and close its connection, and waits for this.</summary>
    /// <param name="playerId">The player whose game must close.</param>
    /// <param name="sessionId">The session of the requesting game, which stays connected.</param>
    public async Task CallAway(long playerId, long sessionId = 0)
    {
        if (pushes.IsOnline(playerId, sessionId))
        {
            _called[playerId] = false;
            pushes.SendUpdate("Session", "", playerId);
        }

        for (var waiting = Stopwatch.StartNew(); IsBusy(); await Task.Delay(LookMilliseconds))
        {
            bool isSaving = _uploads.ContainsKey(playerId) || _called.GetValueOrDefault(playerId);
            if (waiting.Elapsed > (isSaving ? _patienceWhileSaving : _patience))
            {
                break;
            }
        }

        _called.TryRemove(playerId, out _);

        bool IsBusy() => _uploads.ContainsKey(playerId) || pushes.IsOnline(playerId, sessionId);
    }

    /// <summary>Called when a game asks whether it may still save, which it does before each save.</summary>
    public void NoteSaving(long playerId) => _called.TryUpdate(playerId, true, false);

    /// <summary>Runs an upload, and counts the save as being uploaded until it is finished.</summary>
    public async Task<T> Upload<T>(long playerId, Func<Task<T>> upload)
    {
        _uploads.AddOrUpdate(playerId, 1, (_, count) => count + 1);
        try
        {
            return await upload();
        }
        finally
        {
            int left = _uploads.AddOrUpdate(playerId, 0, (_, count) => count - 1);
            if (left == 0)
            {
                _uploads.TryRemove(KeyValuePair.Create(playerId, 0));
            }
        }
    }
}
