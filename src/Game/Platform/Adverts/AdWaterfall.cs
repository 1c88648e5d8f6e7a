namespace Studio.Game;

/// <summary>The auction in which an impression was sold.</summary>
public sealed record AdWaterfall(string Name, string TestName, int LatencyMilliseconds);
