namespace Studio.Game;

/// <summary>An auction of a showing.</summary>
public sealed record AdWaterfall(string Name, string TestName, int LatencyMilliseconds);
