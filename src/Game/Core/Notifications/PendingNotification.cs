namespace Studio.Game;

/// <summary>A message that a feature wants the device to show when the player is away.</summary>
public sealed record PendingNotification(
    string Body, string Title, int TimeOffsetSeconds, string LargeIcon, string StatsId, string StatsAdditional, string Link);
