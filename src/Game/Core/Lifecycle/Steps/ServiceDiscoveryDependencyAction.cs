/*
 * Starts the services, asks for the product configuration, and decides from the reply whether the
 * app may go on. Execute checks the reply, Keep hands its parts to the managers, and CheckVersion
 * compares the app with the oldest allowed and the newest version. Maintenance is checked before
 * the country, and the country before the version; the first refusal ends the step. Keep runs
 * before these checks, so its values are stored even if the app is then refused, whereas
 * Environment.Configuration is set only if it may run.
 */
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>Asks the services for the time and the configuration, and whether this app may run.</summary>
public sealed class ServiceDiscoveryDependencyAction : BaseDependencyAction
{
    /// <summary>
    /// IdentifyPlayerDependencyAction shows these two texts as well, when the record needs a newer
    /// app.
    /// </summary>
    internal const string NewVersionHeaderKey = "New Version";
    internal const string NewVersionBodyKey = "A new version is available, please update to continue!";
    private const string AppDownErrorHeaderKey = "Maintenance";
    private const string AppDownBodyKey = "We are working on the game. Please try again later!";
    private const string GeoIpHeaderKey = "Oops!";
    private const string GeoIpBodyKey = "This application isn't available in your country just yet, please try again later!";
    private static readonly Logger _log = Logger.For<ServiceDiscoveryDependencyAction>();

    public override List<Type> GetDependencies() => [typeof(EngineInitDependencyAction), typeof(BootstrapDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_service_discovery");

    public override async Task Execute()
    {
        await GameApp.Current.StartServices();
        // Trouble with starting the services is reported but doesn't stop the step.
        if (GameApp.Current.ServicesTrouble is { } trouble)
        {
            DiskTrouble.Report(trouble);
        }

        var results = await ServiceLocator.ProductCatalog.Init(Environment.Current.AppId);
        // An answer that comes after the step was given up is neither stored nor reported.
        if (IsGivenUp)
        {
            return;
        }

        if (!results.LoadedSuccessfully)
        {
            OnFailed(
                Loc.alize(LocalizationSheet.System, "no_connection_header"),
                Loc.alize(LocalizationSheet.System, results.IsCertificateExpired ? "certificate_expired" : "no_connection_body"),
                "Failed to load service configuration properly",
                PanicSolution.Restart);
            return;
        }

        // A reply can load and still lack the configuration or the time. The checks below need the
        // first, and Keep needs the second to set the clock.
        if (results is not { AppDetails.AppConfiguration: { } configuration, CurrentTimeNano.Length: > 0 })
        {
            OnFailed("Failed to load service configuration properly", PanicSolution.Restart);
            return;
        }

        Keep(results, configuration);
        if (configuration.AppDown)
        {
            // A missing or empty message from the services is replaced by the built-in text.
            string message = configuration.AppDownMessage is { Length: > 0 } words ? words : AppDownBodyKey;
            OnFailed(AppDownErrorHeaderKey, DefaultErrorBodyKey, message, PanicSolution.AppDown);
        }
        else if (results.IsGeoRestricted)
        {
            OnFailed(GeoIpHeaderKey, GeoIpBodyKey, GeoIpBodyKey, PanicSolution.AppDown);
        }
        else if (CheckVersion(configuration.Android ?? new ApplicationConfiguration()))
        {
            // Must be set before OnComplete, because ManifestLoadDependencyAction relies on it.
            Environment.Current.Configuration = configuration;
            // Ads stay on unless the setting parses as false: "false" turns them off, while
            // "true", a missing value or an unreadable one such as "0" leaves them on.
            GameConstants.AreAdsEnabled = !bool.TryParse(configuration.Extra.GetValueOrDefault("adsEnabled"), out bool isOn) || isOn;
            OnComplete();
        }
    }

    /// <summary>Passes each part of the reply to the manager that needs it.</summary>
    private static void Keep(ProductInitializationResults results, GlobalConfiguration configuration)
    {
        KnownServices.NotePublicAddress(GameApp.Current.DataFolder, configuration.WebUrl);
        GameState.ProductConfiguration = results;
        GameState.GeoIp = results.GeoIpInformation;
        ServiceLocator.Time.Synchronize(results.CurrentTimeNano!);
        // Missing payloads become empty strings, so the length can be tested below without a null
        // check.
        GameState.RawAdConfiguration = results.AdsConfigPayload ?? "";
        GameState.RawAdPlatformConfiguration = results.AdsPlatformConfigPayload ?? "";
        GameState.RawInstrumentationConfiguration = results.InstrumentationPayload ?? "";
        ServiceLocator.UniversalGameConfiguration.Init(results.UniversalGameConfig);
        // The payload takes precedence: the extra TraceMode setting is read only if there is no
        // payload, even if the payload turns out to be unreadable or has no Trace section.
        if (GameState.RawInstrumentationConfiguration.Length > 0)
        {
            ReadInstrumentation(GameState.RawInstrumentationConfiguration);
        }
        else if (int.TryParse(configuration.Extra.GetValueOrDefault("TraceMode"), out int mode))
        {
            GameState.TraceMode = mode;
        }

        // Without a payload, Init isn't called and the manager stays as it was; the same goes for
        // XPromo below.
        if (!string.IsNullOrEmpty(results.MOTDsPayload))
        {
            ServiceLocator.MOTDs.Init(results.MOTDsPayload);
        }

        if (!string.IsNullOrEmpty(results.XPromosPayload))
        {
            ServiceLocator.XPromo.Init(results.XPromosPayload);
        }
    }

    /// <summary>
    /// Each section is optional and applied on its own, in the order Analytics, Trace, Logs. An
    /// exception is only logged, so it doesn't fail the step, but sections applied before it stay
    /// in force.
    /// </summary>
    private static void ReadInstrumentation(string payload)
    {
        try
        {
            if (Json.ReadObject(payload) is not { } settings)
            {
                _log.Error("Failed to parse instrumentation payload, was not a dictionary");
                return;
            }

            if (settings.GetValueOrDefault("Analytics") is Dictionary<string, object?> analytics)
            {
                ServiceLocator.Analytics.LoadInstrumentationConfiguration(analytics);
            }

            if (settings.GetValueOrDefault("Trace") is Dictionary<string, object?> trace)
            {
                // A Trace section without a true Enabled gives 0, whereas a payload without the
                // section leaves TraceMode unchanged.
                GameState.TraceMode = trace.GetValueOrDefault("Enabled") is true ? 1 : 0;
            }

            if (settings.GetValueOrDefault("Logs") is Dictionary<string, object?> logs)
            {
                LoggingConfigurationManager.LoadInstrumentationSettings(logs);
            }
        }
        catch (Exception e)
        {
            _log.Error($"Failed to parse instrumentation payload {e}");
        }
    }

    /// <summary>Returns false, and fails the step, if this version of the app is too old.</summary>
    private bool CheckVersion(ApplicationConfiguration platform)
    {
        var environment = Environment.Current;
        string newest = platform.NewestVersion;
        // An empty or invalid newest version gives null, and then no new version is announced.
        environment.LatestVersion = newest.Length > 0 && ApplicationVersion.Parse(newest) is { IsValid: true } latest ? latest : null;
        // An empty minimum lets every version run.
        if (platform.MinVersion.Length == 0 || environment.AppVersion.IsAtleast(platform.MinVersion))
        {
            // With a minimum of 1.2.0 and a newest version of 1.5.0, app 1.3.0 may run and sets
            // this flag, 1.5.0 may run without it, and 1.1.0 never gets here and is refused below.
            environment.NewVersionIsAvailable = environment.LatestVersion is { } version && !environment.AppVersion.IsAtleast(version);
            if (environment.NewVersionIsAvailable)
            {
                _log.Info("A new version is available! " + newest);
            }

            return true;
        }

        var app = environment.AppVersion;
        // Simulator builds show the compared versions instead of the general text, which tells a
        // tester why the app was refused.
        string message = GameConstants.IsSimulatorBuild
            ? $"min: {platform.MinVersion} ours {app.MajorVersion}.{app.MinorVersion}.{app.BuildVersion} app {environment.AppId}"
            : NewVersionBodyKey;
        OnFailed(NewVersionHeaderKey, message, message, PanicSolution.Update);
        return false;
    }
}
