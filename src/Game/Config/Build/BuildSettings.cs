using System.Text.Json;

namespace Studio.Game;

/// <summary>
/// Settings that differ between builds: the environment, developer switches, addresses, and the keys of external services. They are stored in
/// settings.json next to the app.
/// </summary>
public sealed record BuildSettings
{
    public static readonly BuildSettings Default =
        JsonSerializer.Deserialize<BuildSettings>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "settings.json")))!;

    /// <summary>"prod", "dev" or "local".</summary>
    public required string EnvName { get; init; }

    /// <summary>Disables all developer features.</summary>
    public required bool IsReleaseBuild { get; init; }

    public required bool IsSimulatorBuild { get; init; }

    public required bool SocialOffline { get; init; }

    public required string AndroidAppUrl { get; init; }

    public required string IOSAppUrl { get; init; }

    public required string CompanyWebsiteUrl { get; init; }

    public required string ForumUrl { get; init; }

    /// <summary>Scheme and host of the company's services, without a trailing slash. Each service adds its own path.</summary>
    public required string ServiceAddress { get; init; }

    /// <summary>The path to which log lines are sent, with the customer's key and the tag of the lines.</summary>
    public required string LogServicePath { get; init; }

    /// <summary>The address to which commands are sent if the simulation runs on a server.</summary>
    public required string CommandServiceUrl { get; init; }

    public required string SupportEmail { get; init; }

    public required string BundleName { get; init; }

    public required string AmplitudeApiKey { get; init; }

    public required string AdjustAndroidKey { get; init; }

    public required string AdjustIOSKey { get; init; }

    public required string FacebookAppID { get; init; }

    public required string FacebookClientToken { get; init; }

    public required string AndroidGoogleClientId { get; init; }

    public required string IOSGoogleClientId { get; init; }

    public required string IOSGoogleClientReversed { get; init; }

    /// <summary>Hexadecimal. A save can only be read with the salt and password that were used to write it.</summary>
    public required string LocalSaveSalt { get; init; }

    /// <summary>The password of the local save. Also the secret for signing requests to some services.</summary>
    public required string NextTurnSessionId { get; init; }

    /// <summary>The secret for signing team requests.</summary>
    public required string XCodeBuildVersion { get; init; }

    /// <summary>The sign-up page of the partner that pays rewards to players, with the first query parameters.</summary>
    public required string FreecashLink { get; init; }

    /// <summary>Devices that are asked for consent to adverts in any country. Ignored in production.</summary>
    public required IReadOnlyList<string> ConsentTestDevices { get; init; }

    /// <summary>Scheme and host of the external offers service, without a trailing slash.</summary>
    public required string MegaRewardsAddress { get; init; }
}
