/*
 * Turns counted actions, ad impressions and player properties into entries in the outbox under the
 * provider's name; LogRevenue keeps the interface's empty default, so purchases reported that way
 * aren't recorded here.
 */
namespace Studio.Game;

/// <summary>Reports all events to the platform that the game's services run on.</summary>
public sealed class FirebaseAnalyticsProvider : IAnalyticsProvider
{
    public string Name => "Firebase";

    private ReportOutbox Outbox => ReportOutboxes.Current[Name];

    /// <summary>
    /// Flags are sent as the text "True" or "False", while other values, including null, pass
    /// unchanged.
    /// </summary>
    public void Count(string action, IReadOnlyDictionary<StatsProp, object?> properties) =>
        Outbox.Add(action, properties.Select(property => KeyValuePair.Create<string, object?>(property.Key.ToString(), property.Value is bool isTrue ? isTrue.ToString() : property.Value)));

    public void LogAdImpression(string source, AdInfo info, string country) => Outbox.Add(
        "ad_impression",
        [
            new("ad_platform", AdMediationManager.AdPlatformAppLovin),
            new("ad_source", info.NetworkName),
            new("ad_unit_name", info.AdUnitId),
            new("ad_format", source),
            new("currency", "USD"),
            new("value", info.Revenue),
        ]);

    public void SetPlayerProperty(string key, object? value) => Outbox.SetProperty(key, StringUtils.GetAnalyticsValueString(value, ""));
}
