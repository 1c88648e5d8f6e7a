namespace Studio.Game;

/// <summary>
/// Reports what nobody has foreseen: errors that the log has, and the one that ends the game. Each is told once in a start, with the last things
/// that happened before it. A program that was gone at once, as without memory, could tell nothing: the next start does.
/// </summary>
public sealed class BugSnagManager
{
    private const string Name = "BugSnag";

    /// <summary>The device's note that a game runs: the version that does, empty after its end.</summary>
    private const string RunningKey = "RunningVersion";
    private const int MostBreadCrumbs = 20;
    private const int MostReports = 20;

    /// <summary>The services keep no event that is much longer.</summary>
    private const int LongestStack = 8000;

    private readonly Queue<string> _breadCrumbs = new();
    private readonly HashSet<string> _told = [];
    private readonly Lock _lock = new();
    private GameApp? _app;

    public bool IsEnabled { get; private set; }

    public string ApiToken { get; private set; } = "";

    private static string ReleaseStage => GameConstants.IsReleaseBuild ? "release" : Environment.Current?.IsProduction == true ? "staging" : "dev";

    /// <summary>Begins to watch, if this build reports crashes.</summary>
    public bool Init()
    {
        var settings = Json.ReadObject(GameApp.Current.ReadText("offline_instruments_config") ?? "")?.SafeGetDict(Name);
        IsEnabled = settings?.SafeGetBool("Enabled") == true;
        ApiToken = settings?.SafeGetString("ApiToken") ?? "";
        if (IsEnabled)
        {
            _app = GameApp.Current;
            _app.Log.Appenders += OnLogLine;
            AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
            if (_app.Preferences.GetString(RunningKey) is { Length: > 0 } version)
            {
                Report($"The program ended abruptly (version {version})");
            }

            _app.Preferences.SetString(RunningKey, Environment.Current.AppVersion.ToVersionString());
        }

        return IsEnabled;
    }

    public void TearDown()
    {
        _app?.Preferences.SetString(RunningKey, "");
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
        if (_app is not null)
        {
            _app.Log.Appenders -= OnLogLine;
        }
    }

    /// <summary>Leaves a mark that a report of a later crash shows.</summary>
    public void LogBreadCrumb(string message)
    {
        if (IsEnabled)
        {
            lock (_lock)
            {
                _breadCrumbs.Enqueue(message);
                while (_breadCrumbs.Count > MostBreadCrumbs)
                {
                    _breadCrumbs.Dequeue();
                }
            }
        }
    }

    /// <summary>Lets developers see that reports arrive.</summary>
    public void Notify() => Report(new InvalidOperationException("Test error").ToString());

    /// <summary>Only what comes with the place in the code is a crash: a line that is gone, for one, is not.</summary>
    private void OnLogLine(Logger logger, LogLevel level, string message)
    {
        if (level >= LogLevel.Error && message.Contains("\n   at ", StringComparison.Ordinal))
        {
            Report($"{logger.Name}: {message}");
        }
    }

    private void OnUnhandledException(object sender, UnhandledExceptionEventArgs args) => _app!.Do(() => Report(args.ExceptionObject.ToString() ?? ""));

    /// <summary>Keeps the report on the device at once: the game may be gone in a moment.</summary>
    private void Report(string error)
    {
        string title = error.Split('\n')[0].Trim();
        lock (_lock)
        {
            if (!IsEnabled || _told.Count >= MostReports || !_told.Add(title))
            {
                return;
            }

            var outbox = ReportOutboxes.Current[Name];
            outbox.Add("crash", [new("Error", title), new("Stack", error[..Math.Min(error.Length, LongestStack)]), new("BreadCrumbs", string.Join('\n', _breadCrumbs)), .. Context()]);
            outbox.Seal();
        }
    }

    private static List<KeyValuePair<string, object?>> Context()
    {
        List<KeyValuePair<string, object?>> context = [new("release_stage", ReleaseStage)];
        if (GameState.Player is { } player)
        {
            context.Add(new("player_id", player.Id));
            context.Add(new("email", ServiceLocator.UserAccountManager.ActiveAccount?.Email ?? "none"));
            context.Add(new("name", ServiceLocator.Social.Profiles.Me?.ScreenName ?? "none"));
        }

        if (GameState.GeoIp is { } place)
        {
            context.Add(new("country", place.Country));
            context.Add(new("city", place.City));
        }

        context.Add(new("locale", ServiceLocator.Preferences.Locale));
        return context;
    }
}
