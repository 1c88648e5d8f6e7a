namespace Studio.Backend;

/// <summary>Leaves Ctrl+C and other signals to the program that contains the services, because it still has to save data before they stop.</summary>
internal sealed class InnerLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
