namespace Studio.Game;

/// <summary>A payment that the store keeps until the game has delivered the goods.</summary>
/// <param name="TransactionId">The permanent id of this payment.</param>
/// <param name="Note">Data that the game has stored with the purchase.</param>
public sealed record StorePurchase(string TransactionId, string ProductId, string Account, string Note);
