namespace Studio.Game;

/// <summary>One moment of a player's session.</summary>
/// <param name="RecordTime">In real seconds since the app's start.</param>
/// <param name="DedicatedChannel">An error, which is shown apart from the rest.</param>
public sealed record TraceEntry(double RecordTime, string Message, bool DedicatedChannel);
