using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores reports of games, as a line of JSON each, in a file per kind. When a file is full or 45 days old, it replaces the previous one. So reports
/// never fill the disk, and are deleted after 90 days at the latest.
/// </summary>
internal sealed class Reports(DataFolder folder, TimeProvider time) : IPlayerData
{
    private const int MaxFileBytes = 8 << 20;
    public const string Trace = "trace";
    public const string Logs = "logs";
    public const string Notifications = "notifications";

    private const string Ending = ".jsonl";
    private const string OldEnding = ".old.jsonl";

    /// <summary>Only these files are deleted, because the host may have similar ones in the same folder.</summary>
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
                // Reports aren't important. If the disk is full, more important data will cause an error.
            }
        }
    }

    /// <summary>The player's reports are deleted with their files after some time, instead of searching all lines for them.</summary>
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
                // Retried in the next minute.
            }
        }

        return false;
    }

    private static void PutAway(string path) => File.Move(path, Path.ChangeExtension(path, OldEnding), overwrite: true);

    /// <summary>Returns when the first line of a file was written.</summary>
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
