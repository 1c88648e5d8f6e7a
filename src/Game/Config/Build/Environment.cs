using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>The environment of the running build: its version and platform, the address of its content, and the developers' overrides.</summary>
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

    /// <summary>The environment of the running game. Null before <see cref="Load()"/>.</summary>
    public static Environment Current => GameApp.Current.Services.Get<Environment>()!;

    public static bool Local => Current is { Type: EnvironmentType.Local };

    public string Platform { get; } = PlatformAndroid;

    public EnvironmentType Type { get; }

    /// <summary>The lowest level of log lines that are written.</summary>
    public LogLevel MinLogLevel { get; }

    public ApplicationVersion AppVersion { get; private set; } = new();

    public string QuandrelVersion { get; private set; } = "Unknown";

    /// <summary>The date and source of the build.</summary>
    public string BuiltOnString { get; private set; } = "";

    /// <summary>The newest published version. Null if service discovery didn't return a valid one.</summary>
    public ApplicationVersion? LatestVersion { get; set; }

    public bool NewVersionIsAvailable { get; set; }

    /// <summary>The app's configuration from service discovery. Null before.</summary>
    public GlobalConfiguration? Configuration { get; set; }

    /// <summary>The settings that the services sent for this player only, as received. The next two properties are read from them.</summary>
    public string? RawOverrides { get; set; }

    public bool LogToTraceService { get; set; }

    /// <summary>Sends all log lines, without sampling.</summary>
    public bool UnsampleLogs { get; set; }

    /// <summary>Returns the platform whose content the build uses, even if it runs on another one.</summary>
    public static string GetNonEditorPlatform() => PlatformAndroid;

    /// <summary>Reads the environment from the app's resources, where the build has stored it, and makes it the current one.</summary>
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

        string Value() => line.Length > 1 ? line[1] : throw new FormatException($"The app's environment file has no value for '{line[0]}'");
    }
}
