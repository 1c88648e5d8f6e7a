/*
 * Builds the discovery query, sends it through ServiceLocator.Requests and parses the JSON answer
 * into a ServiceDiscoveryResponse. Discover has two ways to fail, and callers must handle both: a
 * failed request gives results with a null Response, while an unreadable answer throws
 * InvalidDataException. It stores nothing itself, so the caller must keep the results.
 */
using System.Globalization;
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>Requests the data that the app needs before anything else: its configuration, the time, and its location.</summary>
public static class ServiceDiscovery
{
    public const string ActionArg = "Action";
    public const string AppIdArg = "AppId";
    public const string FullCatalogArg = "IncludeCatalog";
    public const string InstrumentsArg = "IncludeInstruments";
    public const string AdsArg = "IncludeAds";
    public const string AdsPlatformArg = "IncludeAdsPlatform";
    public const string MOTDsArg = "IncludeMOTDs";
    public const string XPromosArg = "IncludeXPromos";
    public const string RCArg = "IncludeRC";
    public const string UGCArg = "IncludeUGC";
    private static readonly Logger _log = Logger.For(typeof(ServiceDiscovery));

    public static string ServiceDiscoveryUrl => GameConstants.ServiceUrl("Discover");

    /// <summary>
    /// Requests the configuration from the services. Without an answer, the results have no response. If the answer is invalid, the task fails with a
    /// message for the player.
    /// </summary>
    public static async Task<ServiceDiscoveryResults> Discover(
        long appId,
        bool fullCatalog,
        bool includeInstruments,
        bool includeAds,
        bool includeMOTDs,
        bool includeXpromo,
        bool includeRC,
        bool includeAdsPlatform)
    {
        // Switched-off parts are left out of the query instead of being sent as "false". For
        // example, app 42 with only fullCatalog set sends Action=Discover, AppId=42,
        // IncludeCatalog=true and IncludeUGC=true.
        List<KeyValuePair<string, string>> query =
        [
            new(ActionArg, "Discover"),
            new(AppIdArg, appId.ToString(CultureInfo.InvariantCulture)),
            .. Flag(FullCatalogArg, fullCatalog),
            .. Flag(InstrumentsArg, includeInstruments),
            .. Flag(AdsArg, includeAds),
            .. Flag(AdsPlatformArg, includeAdsPlatform),
            .. Flag(MOTDsArg, includeMOTDs),
            .. Flag(XPromosArg, includeXpromo),
            .. Flag(RCArg, includeRC),
            .. Flag(UGCArg, true),
        ];
        var answer = await ServiceLocator.Requests.Get(ServiceDiscoveryUrl, query, cacheBust: true, retry: true);
        // The text is parsed only after a successful request, so the certificate flag is carried
        // over only on the failure path.
        return answer.Success ? new ServiceDiscoveryResults(Parse(answer.RawText)) : new ServiceDiscoveryResults(null) { IsCertificateExpired = answer.IsCertificateExpired };
    }

    private static ServiceDiscoveryResponse Parse(string? text)
    {
        try
        {
            // Malformed JSON raises an exception derived from IOException, and null text an
            // ArgumentNullException, so the filter below catches both.
            return ServiceDiscoveryResponse.Parser.ParseJson(text);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or FormatException or ArgumentException)
        {
            _log.Error($"Failed to parse the discovery reply: {e.Message}");
            // The message is localized because it can reach the player; the technical cause stays
            // available as the inner exception.
            throw new InvalidDataException(Loc.alize(LocalizationSheet.System, "service_reply_unreadable"), e);
        }
    }

    /// <summary>
    /// Returns one pair or an empty sequence, so that the spread in the query adds nothing for a
    /// false flag.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, string>> Flag(string name, bool isSet) => isSet ? [new(name, "true")] : [];

    /// <summary>The result of one discovery request.</summary>
    public sealed record ServiceDiscoveryResults(ServiceDiscoveryResponse? Response)
    {
        public bool LoadedSuccessfully => Response is not null;

        public bool IsCertificateExpired { get; init; }
    }
}
