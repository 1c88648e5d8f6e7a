using System.Text.Json;

namespace Studio.Game;

/// <summary>
/// What differs from build to build: the environment, developer switches, addresses, and the keys of outside services. The
/// values stand in settings.json beside the app.
/// </summary>
public sealed record BuildSettings
{
    public static readonly BuildSettings Default =
        JsonSerializer.Deserialize<BuildSettings>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "settings.json")))!;

    /// <summary>"prod", "dev" or "local".</summary>
    public required string EnvName { get; init; }

    /// <summary>Switches everything off that only developers may do.</summary>
    public required bool IsReleaseBuild { get; init; }

    public required bool IsSimulatorBuild { get; init; }

    public required bool SocialOffline { get; init; }

    public required string AndroidAppUrl { get; init; }

    public required string IOSAppUrl { get; init; }

    public required string CompanyWebsiteUrl { get; init; }

    public required string ForumUrl { get; init; }

    /// <summary>Scheme and host of the maker's services, without a slash at the end; each service adds its path.</summary>
    public required string ServiceAddress { get; init; }

    /// <summary>Where the services take log lines, with the customer's key and the lines' tag.</summary>
    public required string LogServicePath { get; init; }

    /// <summary>Where a server-run simulation sends its commands.</summary>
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

    /// <summary>Hexadecimal. A save can only be read with the salt and password that it was written with.</summary>
    public required string LocalSaveSalt { get; init; }

    /// <summary>The password of the local save, and the secret with which requests to some services are signed.</summary>
    public required string NextTurnSessionId { get; init; }

    /// <summary>The secret with which team requests are signed.</summary>
    public required string XCodeBuildVersion { get; init; }

    /// <summary>The sign-up page of the partner that pays players out, with the first arguments.</summary>
    public required string FreecashLink { get; init; }

    /// <summary>Devices that are asked for consent to adverts wherever they are, except by the game that players have.</summary>
    public required IReadOnlyList<string> ConsentTestDevices { get; init; }

    /// <summary>Scheme and host of the service that has outside offers, without a slash at the end.</summary>
    public required string MegaRewardsAddress { get; init; }
}
