namespace Studio.Game;

/// <summary>What became of the gems that a player puts on a table.</summary>
/// <param name="Successful">The match service has noted them.</param>
/// <param name="NewMatchState">The match as the service now tells it.</param>
public readonly record struct DepositStakesResult(bool Successful, Match? NewMatchState = null);
