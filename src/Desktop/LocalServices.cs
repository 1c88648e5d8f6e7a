using Studio.Backend;
using Studio.Game;

namespace Studio.Desktop;

/// <summary>The services that the game plays with: its own, in this process, unless it was given the address of others.</summary>
internal sealed class LocalServices(StartOptions options) : IAsyncDisposable
{
    private readonly Task<RunningBackend>? _own =
        options.Server is null ? Task.Run(() => BackendApp.Start(Path.Combine(options.DataFolder, "services"))) : null;

    /// <summary>Gives the game its services' address as soon as they answer.</summary>
    public void Serve(GameApp game)
    {
        if (_own is null)
        {
            game.Settings = game.Settings with { ServiceAddress = options.Server! };
        }
        else
        {
            game.ServicesStarted = TakeAddress(game, _own);
        }
    }

    public async ValueTask DisposeAsync()
    {
        // Why they did not start the game has told already.
        if (_own is not null && await Task.WhenAny(_own) is { IsCompletedSuccessfully: true } started)
        {
            await started.Result.DisposeAsync();
        }
    }

    private static async Task TakeAddress(GameApp game, Task<RunningBackend> start)
    {
        var services = await start;
        game.Settings = game.Settings with { ServiceAddress = services.Address };
    }
}
