using Studio.Engine;
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>Which build runs, on which platform, and where its content is published.</summary>
public sealed partial class Environment
{
    public const string PlatformUnknown = "unknown";
    public const string PlatformAndroid = "android";
    public const string PlatformIOS = "ios";
    public const string PlatformEditor = "editor";
    public const string EnvironmentNameLocal = "local";
    public const string EnvironmentNameDev = "dev";
    public const string EnvironmentNameProd = "prod";

    /// <summary>The running game's environment; null before <see cref="Load()"/>.</summary>
    public static Environment Current => GameApp.Current.Services.Get<Environment>()!;

    public static bool Local => Current is { Type: EnvironmentType.Local };

    public string Platform { get; private set; } = PlatformUnknown;

    public EnvironmentType Type { get; private set; }

    /// <summary>The global minimum of log lines.</summary>
    public LogLevel MinLogLevel { get; private set; }

    public ApplicationVersion AppVersion { get; private set; } = new();

    public string QuandrelVersion { get; private set; } = "Unknown";

    /// <summary>When and from what the build was made.</summary>
    public string BuiltOnString { get; private set; } = "";

    /// <summary>The newest published version, when service discovery told a readable one.</summary>
    public ApplicationVersion? LatestVersion { get; set; }

    public bool NewVersionIsAvailable { get; set; }

    /// <summary>The app's configuration from service discovery; null before.</summary>
    public GlobalConfiguration? Configuration { get; set; }

    public string EnvironmentName => GameConstants.EnvName;

    public long AppId => GameConstants.AppId;

    public bool IsProduction => Type == EnvironmentType.Production;

    public bool IsDebugEnabled => !IsProduction;

    /// <summary>The root of the published content. An address that names no scheme is a secure one.</summary>
    public string ContentAddress => Configuration!.CdnUrl is var host && host.Contains("://", StringComparison.Ordinal) ? host : "https://" + host;

    public string AssetBasePath => ContentAddress + "/Assets";

    /// <summary>Where this build's content files are published, with a slash at its end.</summary>
    public string AssetPath => $"{AssetBasePath}/{EnvironmentName}/{Platform}/";

    /// <summary>The platform whose content a build uses, wherever it runs.</summary>
    public static string GetNonEditorPlatform() => PlatformAndroid;

    /// <summary>Reads the environment that the build placed among the app's resources and makes it the current one.</summary>
    public static void Load() => Load(File.ReadAllText(AssetFolder.Default.Find("Environment/environment", ".txt")
        ?? throw new FileNotFoundException("The app's environment file is missing: Environment/environment.txt")));

    /// <inheritdoc cref="Load()"/>
    public static void Load(string text)
    {
        var environment = new Environment { Platform = PlatformAndroid };
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            environment.Apply(line.Split('='));
        }

        (environment.Type, environment.MinLogLevel) = GameConstants.EnvName switch
        {
            EnvironmentNameProd => (EnvironmentType.Production, LogLevel.Error),
            EnvironmentNameDev => (EnvironmentType.Dev, LogLevel.Info),
            EnvironmentNameLocal => (EnvironmentType.Local, LogLevel.On),
            _ => (EnvironmentType.Unknown, LogLevel.On),
        };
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
