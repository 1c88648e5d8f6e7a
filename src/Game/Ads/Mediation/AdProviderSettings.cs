namespace Studio.Game;

/// <summary>The game's account at an ad network.</summary>
public sealed record AdProviderSettings(string ApiKey, string AppId);
