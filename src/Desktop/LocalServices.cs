using Studio.Backend;
using Studio.Game;

namespace Studio.Desktop;

/// <summary>Provides the services for the game. They run in this process, unless the address of other services was given.</summary>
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

    /// <summary>Sets the address of the services in the game, as soon as they are ready.</summary>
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
        // If the services failed to start, the game has already reported the reason.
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

    /// <summary>Starts services that allow developer actions and follow the time tool.</summary>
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

    /// <summary>
    /// Waits for the services. If they failed to start, for example because another program locked one of their files, each start of the game tries
    /// again.
    /// </summary>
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

    /// <summary>
    /// Returns the folder of the services. If it can't be written, they use a temporary copy, so that the player can play, but nothing new is kept.
    /// </summary>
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
