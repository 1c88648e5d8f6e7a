namespace Studio.Game;

/// <summary>A buyer's answer: a response for the auction, an error for it, or only a text that says why there is neither.</summary>
public sealed record Bid(object? Response, AdError? Error = null, string Text = "");
