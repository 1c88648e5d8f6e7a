namespace Studio.Game;

/// <summary>The result of a full-screen advert, as reported by the ad network.</summary>
internal sealed record AdTaskResult(bool DidShow, AdInfo? AdInfo, AdError? ErrorInfo);
