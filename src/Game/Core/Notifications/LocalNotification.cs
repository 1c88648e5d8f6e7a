namespace Studio.Game;

/// <summary>A message that the device shows at a set time, whether the game runs or not.</summary>
public sealed record LocalNotification(
    DateTime Time, string Body, string Title, string LargeIcon, string StatsId, string StatsExtra, string Link);
