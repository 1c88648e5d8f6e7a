namespace Studio.Game;

/// <summary>A place in the game where an outside offer may stand.</summary>
/// <param name="Name">What the game calls it.</param>
/// <param name="PlacementKey">What the service calls it.</param>
/// <param name="Enabled">Offers are asked for.</param>
public sealed record MegaRewardsPlacement(string Name, string PlacementKey, bool Enabled);
