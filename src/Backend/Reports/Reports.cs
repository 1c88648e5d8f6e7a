using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Collects what games report, a line of JSON each, in a file per kind. A full file takes the place of the one before it, so that
/// reports never fill the disk, and so does one of 45 days: after 90 nothing is left of what somebody has reported.
/// </summary>
internal sealed class Reports(DataFolder folder, TimeProvider time) : IPlayerData
{
    private const int MaxFileBytes = 8 << 20;
    public const string Trace = "trace";
    public const string Logs = "logs";
    public const string Notifications = "notifications";

    private const string Ending = ".jsonl";
    private const string OldEnding = ".old.jsonl";

    /// <summary>Whoever runs the services may have files of the same form beside these.</summary>
    private static readonly string[] _kinds = [Trace, Logs, Notifications];

    private static readonly TimeSpan _longestUse = TimeSpan.FromDays(45);
    private readonly Lock _lock = new();

    public void Add(string kind, JsonObject report)
    {
        if (!folder.HasRoom)
        {
            return;
        }

        report["ReceivedOn"] = time.GetUtcNow().ToString("O");
        string path = folder.File(kind + Ending);
        lock (_lock)
        {
            try
            {
                if (new FileInfo(path) is { Exists: true, Length: > MaxFileBytes })
                {
                    PutAway(path);
                }

                File.AppendAllText(path, report.ToJsonString() + "\n");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk is told by what must be kept.
            }
        }
    }

    /// <summary>What the player has reported goes with its time: nobody looks through all lines for it.</summary>
    public void Forget(SqliteConnection connection, long playerId)
    {
    }

    public bool Clear(SqliteConnection connection, long now)
    {
        var last = (time.GetUtcNow() - _longestUse).UtcDateTime;
        lock (_lock)
        {
            try
            {
                foreach (string kind in _kinds)
                {
                    string old = folder.File(kind + OldEnding);
                    if (File.Exists(old) && File.GetLastWriteTimeUtc(old) < last)
                    {
                        File.Delete(old);
                    }

                    string path = folder.File(kind + Ending);
                    if (File.Exists(path) && GetBeginning(path) < last)
                    {
                        PutAway(path);
                    }
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The next minute comes.
            }
        }

        return false;
    }

    private static void PutAway(string path) => File.Move(path, Path.ChangeExtension(path, OldEnding), overwrite: true);

    /// <summary>When the first line of a file came.</summary>
    private static DateTime GetBeginning(string path)
    {
        try
        {
            return JsonNode.Parse(File.ReadLines(path).FirstOrDefault() ?? "")?["ReceivedOn"]?.GetValue<DateTimeOffset>().UtcDateTime ?? File.GetLastWriteTimeUtc(path);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            return File.GetLastWriteTimeUtc(path);
        }
    }
}
