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
    private const string Ending = ".jsonl";
    private const string OldEnding = ".old.jsonl";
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
                foreach (string path in Directory.GetFiles(Path.GetDirectoryName(folder.File(Ending))!, "*" + Ending))
                {
                    bool isOld = path.EndsWith(OldEnding, StringComparison.Ordinal);
                    if (isOld && File.GetLastWriteTimeUtc(path) < last)
                    {
                        File.Delete(path);
                    }
                    else if (!isOld && GetBeginning(path) < last)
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
        catch (JsonException)
        {
            return File.GetLastWriteTimeUtc(path);
        }
    }
}
