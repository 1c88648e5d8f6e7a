namespace Studio.Game;

/// <summary>One entry in the timeline of a session.</summary>
/// <param name="RecordTime">In real seconds since the start of the app.</param>
/// <param name="DedicatedChannel">True for errors, which are shown separately.</param>
public sealed record TraceEntry(double RecordTime, string Message, bool DedicatedChannel);
