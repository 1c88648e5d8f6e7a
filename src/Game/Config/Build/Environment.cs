using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>Which build runs, on which platform, where its content is published, and what the developers have overridden.</summary>
public sealed partial class Environment
{
    public const string PlatformUnknown = "unknown";
    public const string PlatformAndroid = "android";
    public const string PlatformIOS = "ios";
    public const string PlatformEditor = "editor";
    public const string EnvironmentNameLocal = "local";
    public const string EnvironmentNameDev = "dev";
    public const string EnvironmentNameProd = "prod";
    private static readonly Logger _log = Logger.For("Environment");

    private Environment()
    {
        (Type, MinLogLevel) = GameConstants.EnvName switch
        {
            EnvironmentNameProd => (EnvironmentType.Production, LogLevel.Error),
            EnvironmentNameDev => (EnvironmentType.Dev, LogLevel.Info),
            EnvironmentNameLocal => (EnvironmentType.Local, LogLevel.On),
            _ => (EnvironmentType.Unknown, LogLevel.On),
        };
    }

    /// <summary>The running game's environment; null before <see cref="Load()"/>.</summary>
    public static Environment Current => GameApp.Current.Services.Get<Environment>()!;

    public static bool Local => Current is { Type: EnvironmentType.Local };

    public string Platform { get; } = PlatformAndroid;

    public EnvironmentType Type { get; }

    /// <summary>The global minimum of log lines.</summary>
    public LogLevel MinLogLevel { get; }

    public ApplicationVersion AppVersion { get; private set; } = new();

    public string QuandrelVersion { get; private set; } = "Unknown";

    /// <summary>When and from what the build was made.</summary>
    public string BuiltOnString { get; private set; } = "";

    /// <summary>The newest published version, when service discovery told a readable one.</summary>
    public ApplicationVersion? LatestVersion { get; set; }

    public bool NewVersionIsAvailable { get; set; }

    /// <summary>The app's configuration from service discovery; null before.</summary>
    public GlobalConfiguration? Configuration { get; set; }

    /// <summary>The player's own switches as they were received; the next two come from them.</summary>
    public string? RawOverrides { get; set; }

    public bool LogToTraceService { get; set; }

    /// <summary>Leaves no log line out.</summary>
    public bool UnsampleLogs { get; set; }

    /// <summary>The platform whose content a build uses, wherever it runs.</summary>
    public static string GetNonEditorPlatform() => PlatformAndroid;

    /// <summary>Reads the environment that the build placed among the app's resources and makes it the current one.</summary>
    public static void Load() => Load(GameApp.Current.ReadText("Environment/environment")
        ?? throw new FileNotFoundException("The app's environment file is missing: Environment/environment.txt"));

    /// <inheritdoc cref="Load()"/>
    public static void Load(string text)
    {
        var environment = new Environment();
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            environment.Apply(line.Split('='));
        }

        GameApp.Current.Services.Set(environment);
    }

    private void Apply(string[] line)
    {
        switch (line[0])
        {
            case "version":
                AppVersion = ApplicationVersion.Parse(Value());
                break;
            case "built_on":
                BuiltOnString = Value();
                break;
            case "qd_version":
                QuandrelVersion = Value();
                break;
        }

        string Value() => line.Length > 1 ? line[1] : throw new FormatException($"The app's environment file gives '{line[0]}' no value");
    }
}
