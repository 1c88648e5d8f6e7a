namespace Studio.Backend;

/// <summary>How bots play in an event. Each match brings one of them a whole number of steps.</summary>
/// <param name="MatchesPerDay">The busiest plays so many.</param>
/// <param name="Worst">What a match brings at least.</param>
/// <param name="Best">What no match quite brings.</param>
/// <param name="Step">Points come in steps of so many.</param>
/// <param name="Rarity">With 1 all points are as likely; the greater it is, the rarer are good matches.</param>
internal sealed record EventRivals(int MatchesPerDay, int Worst, int Best, int Step, int Rarity = 1)
{
    /// <summary>The rivals in events of teams.</summary>
    public static readonly EventRivals InTeams = new(9, 2800, 5900, 50);
}
