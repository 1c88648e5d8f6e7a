/*
 * Formats the calls that it implements as single lines in the log at info level. User ids and
 * attribution leave no line, because the interface's defaults pass them to SetPlayerProperty,
 * which stays empty here.
 */
namespace Studio.Game;

/// <summary>Writes events to the log, for developers.</summary>
public sealed class ConsoleAnalyticsProvider : IAnalyticsProvider
{
    private static readonly Logger _log = Logger.For<ConsoleAnalyticsProvider>();

    public string Name => "Console";

    public void Count(string action, IReadOnlyDictionary<StatsProp, object?> properties) =>
        _log.Info($"[STATS] {action} - {string.Join(", ", properties.Select(property => $"{property.Key}: {property.Value}"))}");

    /// <summary>
    /// The amount is logged as passed, without the quantity: three at 1.99 show 1.99.
    /// </summary>
    public void LogRevenue(string productId, double amount, int quantity) => _log.Info($"[STATS] Logging purchase of {productId} for {amount}");

    public void LogSubscriptionBegin(string productId, int msrpPennies, int durationDays, int freeDays) =>
        _log.Info($"Log subscription began {productId} {msrpPennies}");

    public void LogAdImpression(string source, AdInfo info, string country) => _log.Info($"Log ad impression {source} : {info.AdUnitId} : {info.NetworkName} : {info.Revenue}");
}
