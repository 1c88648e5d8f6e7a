using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Collects what games report, a line of JSON each, in a file per kind. A full file takes the place of the one before it, so that
/// reports never fill the disk.
/// </summary>
internal sealed class Reports(DataFolder folder, TimeProvider time)
{
    private const int MaxFileBytes = 8 << 20;
    private readonly Lock _lock = new();

    public void Add(string kind, JsonObject report)
    {
        if (!folder.HasRoom)
        {
            return;
        }

        report["ReceivedOn"] = time.GetUtcNow().ToString("O");
        string path = folder.File(kind + ".jsonl");
        lock (_lock)
        {
            try
            {
                if (new FileInfo(path) is { Exists: true, Length: > MaxFileBytes })
                {
                    File.Move(path, folder.File(kind + ".old.jsonl"), overwrite: true);
                }

                File.AppendAllText(path, report.ToJsonString() + "\n");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk is told by what must be kept.
            }
        }
    }
}
