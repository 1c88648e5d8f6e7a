namespace Studio.Game;

/// <summary>A message that a feature wants the device to show when the player is away.</summary>
/// <param name="IsLastCall">Without it the player would lose something.</param>
public sealed record PendingNotification(
    string Body, string Title, int TimeOffsetSeconds, string LargeIcon, string StatsId, string StatsAdditional, string Link, bool IsLastCall = false)
{
    /// <summary>Somebody wants to play, or has. A match that is about to run out is no challenge.</summary>
    public bool IsChallenge => StatsId == LocalNotifManager.StatsBot && StatsAdditional != LocalNotifManager.StatsEnding;

    /// <summary>Others of the same kind say the same, whatever numbers they tell. Of all who want to play it is enough to hear of one.</summary>
    public string Kind => IsChallenge ? StatsId : string.Concat(Body.Where(char.IsLetter));
}
