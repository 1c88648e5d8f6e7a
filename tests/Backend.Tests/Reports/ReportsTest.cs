/*
 * Checks that a game's logs and trace events end up in the .jsonl files of the backend's data
 * folder, and that old report files disappear from it. Both tests share one backend through the
 * class fixture. It writes and cleans up in the background, so results are awaited by polling with
 * Until.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class ReportsTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task The_backend_receives_the_logs_and_trace_events_of_a_game()
    {
        using var game = new TestGame(backend.Address);
        await game.OpenSaves();
        ServiceLocator.StorageManager = game.Storage;
        LogSpooler.Init();
        LoggingConfigurationManager.EarlyConfigure();
        LoggingConfigurationManager.ConfigureLogging();
        Trace.Configure(GameConstants.AppId, 5, "1.0.000", Trace.LogModeAlways, null);

        Logger.For("Dice").Error("a die & its \"edge\"");
        Trace.Log("Session Start");
        Trace.Pump();
        game.Advance(TimeSpan.FromSeconds(6));
        LoggingConfigurationManager.Update();
        Assert.Contains("\"Message\":\"Session Start\"", await Received("trace"));
        Assert.Contains("-[Dice] a die \\u0026 its \\u0022edge\\u0022", await Received("logs"));

        Assert.True(await game.Do(LogSpooler.UploadLogs));
        Assert.True((await game.Do(() => ServiceLocator.Requests.Put(LogSpooler.GetLogFileUrl()!, [65]))).Success);
    }

    [Fact]
    public async Task Report_files_are_deleted_after_90_days_and_other_files_are_kept()
    {
        // A file that the host has exported and left in the folder.
        string foreign = Path.Combine(backend.DataFolder, "export.jsonl");
        await File.WriteAllTextAsync(foreign, "[{\"player_id\":1}]");
        // At 400 days this file is far older than the limit, so its age can't be what keeps it.
        File.SetLastWriteTimeUtc(foreign, DateTime.UtcNow.AddDays(-400));
        string now = Path.Combine(backend.DataFolder, "notifications.jsonl");
        string before = Path.Combine(backend.DataFolder, "notifications.old.jsonl");
        // The file has only just been written, so its age of 46 days can come only from
        // ReceivedOn. It is first renamed, and deleted after another 46 days, 92 in total.
        await File.WriteAllTextAsync(now, $"{{\"ReceivedOn\":\"{DateTimeOffset.UtcNow.AddDays(-46):O}\"}}\n");
        backend.Time.Ahead += TimeSpan.FromMinutes(2);
        await Until(() => File.Exists(before) && !File.Exists(now));

        File.SetLastWriteTimeUtc(before, DateTime.UtcNow.AddDays(-46));
        backend.Time.Ahead += TimeSpan.FromMinutes(2);
        await Until(() => !File.Exists(before));
        Assert.True(File.Exists(foreign));
    }

    private static async Task Until(Func<bool> hasHappened)
    {
        // Waits in real time, at least 30 seconds (3000 times 10 ms) before giving up.
        for (int i = 0; i < 3000 && !hasHappened(); i++)
        {
            await Task.Delay(10);
        }

        Assert.True(hasHappened());
    }

    private async Task<string> Received(string kind)
    {
        string path = Path.Combine(backend.DataFolder, kind + ".jsonl");
        // The file may exist before its first line is written, so its length is checked too.
        await Until(() => File.Exists(path) && new FileInfo(path).Length > 0);
        return await File.ReadAllTextAsync(path);
    }
}
