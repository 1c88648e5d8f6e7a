namespace Studio.Backend;

/// <summary>Services that run inside another program until it disposes this object.</summary>
public sealed class RunningBackend(WebApplication app) : IAsyncDisposable
{
    /// <summary>The scheme, host and port.</summary>
    public string Address { get; } = app.Urls.Single();

    /// <summary>Why the services keep new data only in memory and lose it when they stop, or null if they store it.</summary>
    public Exception? Trouble { get; } = app.Services.GetRequiredService<Database>().Trouble;

    /// <summary>
    /// Raised with the email address and the link of each password mail that these services can't send. Only the game that contains the services may
    /// show the link.
    /// </summary>
    public event Action<string, string> MailLeft
    {
        add => Services.GetRequiredService<PasswordResets>().MailLeft += value;
        remove => Services.GetRequiredService<PasswordResets>().MailLeft -= value;
    }

    public IServiceProvider Services => app.Services;

    /// <summary>Completes the current requests, for a few seconds at most, and stops the services.</summary>
    public async ValueTask DisposeAsync()
    {
        using (var patience = new CancellationTokenSource(TimeSpan.FromSeconds(3)))
        {
            await app.StopAsync(patience.Token).ConfigureAwait(false);
        }

        await app.DisposeAsync().ConfigureAwait(false);
    }
}
