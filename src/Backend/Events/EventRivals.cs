namespace Studio.Backend;

/// <summary>Defines how bots play in an event. The points of each match are a multiple of <paramref name="Step"/> above the minimum.</summary>
/// <param name="MatchesPerDay">The maximum number of matches that a bot plays in a day.</param>
/// <param name="Worst">The minimum points of a match.</param>
/// <param name="Best">The upper limit for the points of a match, which is never quite reached.</param>
/// <param name="Step">The difference between two possible results.</param>
/// <param name="Rarity">With 1, all results are equally likely. The higher the number, the rarer are good matches.</param>
internal sealed record EventRivals(int MatchesPerDay, int Worst, int Best, int Step, int Rarity = 1)
{
    /// <summary>The bots in team events.</summary>
    public static readonly EventRivals InTeams = new(9, 2800, 5900, 50);
}
