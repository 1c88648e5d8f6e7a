namespace Studio.Game;

/// <summary>A buyer's response: either a bid or an error to pass to the auction, or only a text with the reason for having neither.</summary>
public sealed record Bid(object? Response, AdError? Error = null, string Text = "");
