namespace Studio.Game;

/// <summary>
/// Reports unexpected errors: those in the log, and the one that ends the game. Each error is reported once per start, with the latest breadcrumbs.
/// If the program ended without being able to report anything, for example because it ran out of memory, the next start reports that.
/// </summary>
public sealed class BugSnagManager
{
    private const string Name = "BugSnag";

    /// <summary>The preference that shows whether the game is running. It contains the game's version, and is cleared at the end.</summary>
    private const string RunningKey = "RunningVersion";
    private const int MostBreadCrumbs = 20;
    private const int MostReports = 20;

    /// <summary>The services reject events that are much longer.</summary>
    private const int LongestStack = 8000;

    private readonly Queue<string> _breadCrumbs = new();
    private readonly HashSet<string> _told = [];
    private readonly Lock _lock = new();
    private GameApp? _app;

    public bool IsEnabled { get; private set; }

    public string ApiToken { get; private set; } = "";

    private static string ReleaseStage => GameConstants.IsReleaseBuild ? "release" : Environment.Current?.IsProduction == true ? "staging" : "dev";

    /// <summary>Starts reporting, if this build has crash reports enabled.</summary>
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
                Report($"The game crashed or was killed (version {version})");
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

    /// <summary>Adds a breadcrumb, which is included in later crash reports.</summary>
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

    /// <summary>Sends a test report, for developers.</summary>
    public void Notify() => Report(new InvalidOperationException("Test error").ToString());

    /// <summary>Only reports errors with a stack trace. Others, such as a lost connection, aren't crashes.</summary>
    private void OnLogLine(Logger logger, LogLevel level, string message)
    {
        if (level >= LogLevel.Error && message.Contains("\n   at ", StringComparison.Ordinal))
        {
            Report($"{logger.Name}: {message}");
        }
    }

    private void OnUnhandledException(object sender, UnhandledExceptionEventArgs args) => _app!.Do(() => Report(args.ExceptionObject.ToString() ?? ""));

    /// <summary>Saves the report on the device at once, since the game may be about to end.</summary>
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
