namespace Studio.Game;

/// <summary>How a full-screen advert ended, as the network tells it.</summary>
internal sealed record AdTaskResult(bool DidShow, AdInfo? AdInfo, AdError? ErrorInfo);
