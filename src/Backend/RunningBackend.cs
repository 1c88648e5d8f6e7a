namespace Studio.Backend;

/// <summary>Services that run inside another program, until it disposes them.</summary>
public sealed class RunningBackend(WebApplication app) : IAsyncDisposable
{
    /// <summary>Scheme, host and port.</summary>
    public string Address { get; } = app.Urls.Single();

    /// <summary>Why all that is new is lost when the services end; null when they keep it.</summary>
    public Exception? Trouble { get; } = app.Services.GetRequiredService<Database>().Trouble;

    /// <summary>
    /// Told the address and the link of each mail for a new password that these services can't send. Only the game that they run in may show it.
    /// </summary>
    public event Action<string, string> MailLeft
    {
        add => Services.GetRequiredService<PasswordResets>().MailLeft += value;
        remove => Services.GetRequiredService<PasswordResets>().MailLeft -= value;
    }

    public IServiceProvider Services => app.Services;

    /// <summary>Answers what was asked already, for some seconds at most, and ends.</summary>
    public async ValueTask DisposeAsync()
    {
        using (var patience = new CancellationTokenSource(TimeSpan.FromSeconds(3)))
        {
            await app.StopAsync(patience.Token).ConfigureAwait(false);
        }

        await app.DisposeAsync().ConfigureAwait(false);
    }
}
