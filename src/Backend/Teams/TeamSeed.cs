namespace Studio.Backend;

/// <summary>A team that is always there.</summary>
/// <param name="Bots">Who is in it, the leader first.</param>
internal sealed record TeamSeed(string Name, string Emblem, long[] Bots);
