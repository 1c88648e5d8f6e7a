namespace Studio.Game;

/// <summary>Tells the service again which code it has opened for whom. The game can't read it.</summary>
public sealed record PendingPromotion(string Payload, string Signature);
