using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;

namespace Studio.Backend.Tests;

/// <summary>The services on a free port of this machine, with a database of their own.</summary>
public sealed class TestBackend : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("backend-").FullName;
    private WebApplication _app = null!;

    public string Address => _app.Urls.Single();

    public Sessions Sessions => _app.Services.GetRequiredService<Sessions>();

    public Task InitializeAsync()
    {
        _app = BackendApp.Create("--urls=http://127.0.0.1:0", "--Database=" + Path.Combine(_folder, "test.db"), "--Logging:LogLevel:Default=None");
        return _app.StartAsync();
    }

    public async Task DisposeAsync()
    {
        await _app.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }
}
