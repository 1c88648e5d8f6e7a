namespace Studio.Game;

/// <summary>The game's account at a single network.</summary>
public sealed record AdProviderSettings(string ApiKey, string AppId);
