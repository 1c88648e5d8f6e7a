namespace Studio.Game;

/// <summary>A signed token with which the service recognizes the code and the player when the code is claimed. The game can't read it.</summary>
public sealed record PendingPromotion(string Payload, string Signature);
