namespace Studio.Game;

/// <summary>What a product costs where the player lives.</summary>
/// <param name="Text">As players read it.</param>
/// <param name="Currency">Three letters.</param>
/// <param name="Amount">The price as a number.</param>
public sealed record StorePrice(string ProductId, string Text, string Currency, decimal Amount);
