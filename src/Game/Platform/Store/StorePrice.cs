namespace Studio.Game;

/// <summary>The price of a product in the player's country.</summary>
/// <param name="Text">The formatted price.</param>
/// <param name="Currency">The three-letter currency code.</param>
/// <param name="Amount">The price as a number.</param>
public sealed record StorePrice(string ProductId, string Text, string Currency, decimal Amount);
