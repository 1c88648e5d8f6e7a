using System.Collections.Concurrent;
using System.Diagnostics;

namespace Studio.Backend;

/// <summary>Lets a game that a player has left open elsewhere save what was played there, before another device goes on.</summary>
internal sealed class TakeOvers(Pushes pushes)
{
    private const int LookMilliseconds = 50;

    /// <summary>A game that sleeps, or whose line is dead, doesn't answer at all.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);

    /// <summary>A slow line takes its time. The game that waits repeats its request some times, and gives up after a minute.</summary>
    private static readonly TimeSpan _patienceWhileSaving = TimeSpan.FromSeconds(45);

    /// <summary>Players who were called away, and whether their game is saving.</summary>
    private readonly ConcurrentDictionary<long, bool> _called = [];

    /// <summary>How many saves of each player are on their way.</summary>
    private readonly ConcurrentDictionary<long, int> _uploads = [];

    /// <summary>Asks a player's open game to save and to close its line, and waits until it has.</summary>
    /// <param name="playerId">Whose it is.</param>
    /// <param name="sessionId">The session of the game that asks, which goes on.</param>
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

    /// <summary>Each game asks before it saves whether it still may.</summary>
    public void NoteSaving(long playerId) => _called.TryUpdate(playerId, true, false);

    /// <summary>A save is on its way until this ends.</summary>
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
