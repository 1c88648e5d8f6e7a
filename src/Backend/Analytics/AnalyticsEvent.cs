namespace Studio.Backend;

/// <summary>Something that a game reports.</summary>
/// <param name="Name">What has happened.</param>
/// <param name="HappenedOn">In Unix seconds.</param>
/// <param name="Dollars">What it has brought in.</param>
/// <param name="Properties">All else, as JSON.</param>
internal readonly record struct AnalyticsEvent(string Name, long HappenedOn, double Dollars, string Properties);
