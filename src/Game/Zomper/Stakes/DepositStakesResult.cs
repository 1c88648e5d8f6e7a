namespace Studio.Game;

/// <summary>The result of paying the stakes of a match.</summary>
/// <param name="Successful">True if the match service has recorded the payment.</param>
/// <param name="NewMatchState">The updated match from the service.</param>
public readonly record struct DepositStakesResult(bool Successful, Match? NewMatchState = null);
