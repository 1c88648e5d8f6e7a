using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;

namespace Studio.Backend.Tests;

/// <summary>Services on a free port of this machine, with a separate data folder and clock.</summary>
public sealed class TestBackend : IAsyncLifetime
{
    /// <summary>
    /// The setting for services that must come back at the same address. Outgoing connections use 127.0.0.1, so none of them can occupy the port in
    /// the meantime.
    /// </summary>
    public const string LastingAddress = "--urls=http://127.0.0.2:0";

    private RunningBackend _running = null!;

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("backend-").FullName;

    public TestTime Time { get; } = new();

    public string Address => _running.Address;

    public Sessions Sessions => _running.Services.GetRequiredService<Sessions>();

    public MachineSleep Sleep => _running.Services.GetRequiredService<MachineSleep>();

    /// <summary>Changes the database directly, like a host.</summary>
    public void Run(string sql)
    {
        using var records = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "services.db")};Pooling=False");
        records.Open();
        using var command = new SqliteCommand(sql, records);
        command.ExecuteNonQuery();
    }

    /// <summary>Stops the services for a while, and starts them again at the same address.</summary>
    public async Task GoAway(TimeSpan time, params string[] settings)
    {
        string address = Address;
        await _running.DisposeAsync();
        Time.Ahead += time;
        _running = await BackendApp.Start(DataFolder, settings: [FromAddress.KnownProxy, "--urls=" + address, .. settings], time: Time);
    }

    /// <summary>Waits until there are this many notifications, and returns them, each as a line of JSON.</summary>
    public async Task<string[]> Notifications(int count)
    {
        string file = Path.Combine(DataFolder, "notifications.jsonl");
        for (int i = 0; i < 500; i++)
        {
            if (File.Exists(file) && await File.ReadAllLinesAsync(file) is { } lines && lines.Length >= count)
            {
                return lines;
            }

            await Task.Delay(20);
        }

        throw new TimeoutException($"There is no notification {count}");
    }

    public async Task InitializeAsync() => _running = await BackendApp.Start(DataFolder, settings: [FromAddress.KnownProxy, LastingAddress], time: Time);

    /// <summary>Stops the services, and starts them again at another address.</summary>
    public async Task Restart(Action meanwhile)
    {
        await _running.DisposeAsync();
        meanwhile();
        await InitializeAsync();
    }

    public async Task DisposeAsync()
    {
        await _running.DisposeAsync();
        Directory.Delete(DataFolder, recursive: true);
    }
}
