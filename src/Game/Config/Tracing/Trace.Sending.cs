/*
 * Sends trace entries to the trace service as JSON. Pump and FlushImmediate take the whole queue
 * that Add fills, while ManualWrite bypasses the queue and packs shared log lines into entries of
 * its own. Each path ends in Post, which raises IsPosting while its request runs, and Pump holds
 * back until that is cleared.
 */
using System.Text;

namespace Studio.Game;

public static partial class Trace
{
    /// <summary>The maximum length of one entry with log lines.</summary>
    private const int ChunkLength = 34999;

    private static string TraceUrl => GameConstants.ServiceUrl("Trace");

    /// <summary>Sends the entries added since the last request. Called every frame.</summary>
    public static void Pump()
    {
        if (Values is { HasConfigured: true, IsLogging: true, IsPosting: false, Queue.Count: > 0 })
        {
            Post(TakeQueue(), isLogs: false).WrapErrors();
        }
    }

    /// <summary>Sends the entries at once, since the app may be closed.</summary>
    public static void FlushImmediate()
    {
        // IsPosting is not checked here, so this request can run beside one that Pump started.
        if (Values is { HasConfigured: true, IsLogging: true })
        {
            Post(TakeQueue(), isLogs: false).WrapErrors();
        }
    }

    /// <summary>Sends log lines that the player has agreed to share, whatever the trace mode.</summary>
    public static void ManualWrite(List<string> lines)
    {
        var log = GameApp.Current.Log.Device;
        log.Write(LogType.Error, $"Begin manual write {lines.Count}");
        List<TraceEntry> chunks = [];
        var chunk = new StringBuilder();
        foreach (string line in lines)
        {
            // A chunk of 30000 characters is closed before a line of 5000, because 35000 exceeds
            // the limit. A line is never split, so one that is longer than the limit becomes a
            // chunk of its own.
            if (chunk.Length + line.Length > ChunkLength)
            {
                Close();
            }

            chunk.Append(line).Append('\n');
        }

        Close();
        log.Write(LogType.Error, $"Manual post {chunks.Count}");
        Post(chunks, isLogs: true).WrapErrors();

        void Close()
        {
            if (chunk.Length > 0)
            {
                chunks.Add(new TraceEntry(0, chunk.ToString(), false));
                chunk.Clear();
            }
        }
    }

    private static async Task Post(List<TraceEntry> entries, bool isLogs)
    {
        // Kept in a local so that the finally block resets the same state object that was marked
        // before the await.
        var values = Values;
        var device = GameApp.Current.Device;
        var body = new Dictionary<string, object?>
        {
            ["PlayerId"] = values.PlayerId,
            ["AppId"] = values.AppId,
            ["ColorCode"] = values.ColorId,
            ["AppVersion"] = values.AppVersion,
            ["DeviceModel"] = device.Model,
            ["DeviceIDFA"] = device.UniqueIdentifier,
            ["Platform"] = device.OperatingSystem,
        };
        if (isLogs)
        {
            body["IsLogs"] = true;
        }

        body["TraceEntries"] = entries.ConvertAll(entry => new Dictionary<string, object?>
        {
            ["Message"] = entry.Message,
            ["TimeSinceAppStart"] = entry.RecordTime,
            ["DedicatedChannel"] = entry.DedicatedChannel,
        });
        // Set before the await, so the next Pump already sees it and leaves new entries in the
        // queue.
        values.IsPosting = true;
        try
        {
            await ServiceLocator.Requests.Post(TraceUrl, Json.Write(body), [new("Action", "Trace")], cacheBust: true, retry: true);
        }
        finally
        {
            values.IsPosting = false;
        }
    }
}
