/*
 * Writes counted actions, purchases and player properties to the outbox under the provider's name;
 * ad impressions and subscription starts keep the interface's empty defaults and aren't recorded
 * here.
 */
namespace Studio.Game;

/// <summary>Reports a sample of all events to the service with which the company compares groups of players.</summary>
public sealed class AmplitudeAnalyticsProvider : IAnalyticsProvider
{
    public string Name => "Amplitude";

    private ReportOutbox Outbox => ReportOutboxes.Current[Name];

    public void Count(string action, IReadOnlyDictionary<StatsProp, object?> properties) =>
        Outbox.Add(action, properties.Select(property => KeyValuePair.Create(property.Key.ToString(), property.Value)));

    /// <summary>
    /// The amount is multiplied by the quantity: two at 4.99 are reported as 9.98.
    /// </summary>
    public void LogRevenue(string productId, double amount, int quantity) =>
        Outbox.Add("revenue", [new("product_id", productId), new("quantity", quantity)], amount * quantity);

    public void SetPlayerProperty(string key, object? value) => Outbox.SetProperty(key, value);

    /// <summary>
    /// Joins both sets of experiments into one property, such as "a_1,b_2". Without a rewarded
    /// user, only the assignments are included.
    /// </summary>
    public void LogPellomarExperiments(IReadOnlyDictionary<string, int> assignments) =>
        SetPlayerProperty("fx_experiments", string.Join(',', assignments.Concat(GameState.RewardedUser?.Variants ?? []).Select(experiment => $"{experiment.Key}_{experiment.Value}")));
}
