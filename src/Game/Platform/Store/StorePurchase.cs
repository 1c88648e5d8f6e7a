namespace Studio.Game;

/// <summary>A payment, as the store keeps it until the game has delivered.</summary>
/// <param name="TransactionId">Names this payment for ever.</param>
/// <param name="Note">What the game has written to it.</param>
public sealed record StorePurchase(string TransactionId, string ProductId, string Account, string Note);
