namespace Studio.Game;

/// <summary>A notification that a feature wants the device to show while the player is away.</summary>
/// <param name="IsLastCall">True if the player would lose something without this notification.</param>
public sealed record PendingNotification(
    string Body, string Title, int TimeOffsetSeconds, string LargeIcon, string StatsId, string StatsAdditional, string Link, bool IsLastCall = false)
{
    /// <summary>True for invitations and moves of opponents, but not for matches that are about to expire.</summary>
    public bool IsChallenge => StatsId == LocalNotifManager.StatsBot && StatsAdditional != LocalNotifManager.StatsEnding;

    /// <summary>
    /// Notifications of the same kind have the same text apart from numbers. All challenges are one kind, because one of them is enough.
    /// </summary>
    public string Kind => IsChallenge ? StatsId : string.Concat(Body.Where(char.IsLetter));
}
