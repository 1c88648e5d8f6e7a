namespace Studio.Game;

/// <summary>A place in the game where a partner offer can be shown.</summary>
/// <param name="Name">The game's name of the placement.</param>
/// <param name="PlacementKey">The service's key of the placement.</param>
/// <param name="Enabled">True if offers are requested for this placement.</param>
public sealed record MegaRewardsPlacement(string Name, string PlacementKey, bool Enabled);
