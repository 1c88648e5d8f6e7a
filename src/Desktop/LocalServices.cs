using Studio.Backend;
using Studio.Game;

namespace Studio.Desktop;

/// <summary>The services that the game plays with: its own, in this process, unless it was given the address of others.</summary>
internal sealed class LocalServices : IAsyncDisposable
{
    private readonly StartOptions _options;
    private Func<Task<RunningBackend>>? _start;
    private Task<RunningBackend>? _own;
    private string? _copy;
    private Exception? _trouble;

    public LocalServices(StartOptions options)
    {
        _options = options;
        if (!options.IsDeveloper)
        {
            Start();
        }
    }

    /// <summary>Gives the game its services' address as soon as they answer.</summary>
    public void Serve(GameApp game)
    {
        if (_options.IsDeveloper)
        {
            ServeDeveloper(game);
        }

        if (_own is null)
        {
            game.Settings = game.Settings with { ServiceAddress = _options.Server! };
        }
        else
        {
            game.HasOwnServices = true;
            var mail = game.Services.Own<OwnMail>();
            game.StartServices = () => Take(game, mail);
        }
    }

    public async ValueTask DisposeAsync()
    {
        // Why they did not start the game has told already.
        if (_own is not null && await Task.WhenAny(_own) is { IsCompletedSuccessfully: true } started)
        {
            await started.Result.DisposeAsync();
        }

        DeleteCopy();
    }

    private void DeleteCopy()
    {
        if (_copy is not null)
        {
            Directory.Delete(_copy, recursive: true);
            _copy = null;
        }
    }

    /// <summary>These services let developers do what players can't, and follow the time tool.</summary>
    private void ServeDeveloper(GameApp game)
    {
        game.Settings = game.Settings with { IsReleaseBuild = false };
        if (_options.Server is null)
        {
            game.ServiceClock = new();
            game.Do(() => ServiceLocator.Time.LoadTimeOffset());
            Start(
                ["--DeveloperActions=true", $"--PromoCodes:{DeveloperSettingsDialog.TestPromotionCode}:Contents=e_resource_gems,25"],
                game.ServiceClock);
        }
    }

    private void Start(string[]? settings = null, TimeProvider? time = null)
    {
        if (_options.Server is null)
        {
            _start = () =>
            {
                RecordSchema.Build();
                return BackendApp.Start(FindFolder(Path.Combine(_options.DataFolder, "services")), settings: settings, time: time);
            };
            _own = Task.Run(_start);
        }
    }

    /// <summary>Services that could not start, as when another program held one of their files, start again with the game.</summary>
    private async Task Take(GameApp game, OwnMail mail)
    {
        if (_own!.IsFaulted)
        {
            _own = Task.Run(_start!);
        }

        var services = await _own;
        services.MailLeft -= mail.Add;
        services.MailLeft += mail.Add;
        game.ServicesTrouble = _trouble ?? services.Trouble;
        game.Settings = game.Settings with { ServiceAddress = services.Address };
    }

    /// <summary>Where nothing can be written the services work on a copy, so that the player can play, if only for now.</summary>
    private string FindFolder(string folder)
    {
        DeleteCopy();
        _trouble = null;
        string probe = Path.Combine(folder, "writable");
        try
        {
            GameFile.WriteWhole(probe, new byte[4096]);
            GameFile.Delete(probe);
            return folder;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _trouble = e;
            _copy = Directory.CreateTempSubdirectory("zomper-").FullName;
            foreach (var file in new DirectoryInfo(folder) is { Exists: true } old ? old.EnumerateFiles() : [])
            {
                file.CopyTo(Path.Combine(_copy, file.Name));
                File.SetAttributes(Path.Combine(_copy, file.Name), FileAttributes.Normal);
            }

            return _copy;
        }
    }
}
