using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;

namespace Studio.Backend.Tests;

/// <summary>The services on a free port of this machine, with a data folder and a clock of their own.</summary>
public sealed class TestBackend : IAsyncLifetime
{
    /// <summary>
    /// For services that come back at their old address. Connections leave from 127.0.0.1, so that none can take the port there meanwhile.
    /// </summary>
    public const string LastingAddress = "--urls=http://127.0.0.2:0";

    private RunningBackend _running = null!;

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("backend-").FullName;

    public TestTime Time { get; } = new();

    public string Address => _running.Address;

    public Sessions Sessions => _running.Services.GetRequiredService<Sessions>();

    public MachineSleep Sleep => _running.Services.GetRequiredService<MachineSleep>();

    /// <summary>Changes the records as whoever runs the services can.</summary>
    public void Run(string sql)
    {
        using var records = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "services.db")};Pooling=False");
        records.Open();
        using var command = new SqliteCommand(sql, records);
        command.ExecuteNonQuery();
    }

    /// <summary>The services are away for a while, and come back at their old address.</summary>
    public async Task GoAway(TimeSpan time, params string[] settings)
    {
        string address = Address;
        await _running.DisposeAsync();
        Time.Ahead += time;
        _running = await BackendApp.Start(DataFolder, settings: [FromAddress.KnownProxy, "--urls=" + address, .. settings], time: Time);
    }

    /// <summary>With what devices have rung, a line of JSON each, once there are so many.</summary>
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

    /// <summary>Ends the services, and starts them anew at another address.</summary>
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
