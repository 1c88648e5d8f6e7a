namespace Studio.Backend;

/// <summary>A team of bots that always exists.</summary>
/// <param name="Bots">The members of the team, starting with the leader.</param>
internal sealed record TeamSeed(string Name, string Emblem, long[] Bots);
