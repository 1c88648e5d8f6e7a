namespace Studio.Backend;

/// <summary>An event that a game reports.</summary>
/// <param name="HappenedOn">In Unix seconds.</param>
/// <param name="Dollars">The revenue from the event.</param>
/// <param name="Properties">All other details, as JSON.</param>
internal readonly record struct AnalyticsEvent(string Name, long HappenedOn, double Dollars, string Properties);
