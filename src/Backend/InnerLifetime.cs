namespace Studio.Backend;

/// <summary>Services inside another program leave Ctrl+C and other signals to it: it still has something to save when one comes.</summary>
internal sealed class InnerLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
