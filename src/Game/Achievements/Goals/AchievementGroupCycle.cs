namespace Studio.Game;

/// <summary>
/// The position of a point in time within a group's rounds. In each round, the achievements change at regular intervals, and there may be a pause at
/// the end. Rounds that begin at a local time take daylight saving time into account.
/// </summary>
internal readonly record struct AchievementGroupCycle
{
    private readonly bool _isLocal;

    public AchievementGroupCycle(AchievementGroupComponent group, DateTime utc)
    {
        _isLocal = group.AltStartTime is { Type: not DateType.Utc };
        var first = group.AltStartTime?.ToDateTime() ?? DateTime.UnixEpoch.AddSeconds(group.StartTimestamp);
        long now = Seconds((_isLocal ? GameTime.ToLocal(utc) : utc) - first);
        long length = (long)group.GroupDuration + group.GroupCooldown;
        long start = FloorTo(now, length);
        long slotEnd = start + FloorTo(now - start, group.AchievementDuration) + group.AchievementDuration;
        IsPause = start + group.GroupDuration < now;
        Next = ToUtc(first.AddSeconds(start + length));
        SlotEnd = ToUtc(first.AddSeconds(slotEnd));
        End = ToUtc(first.AddSeconds(start + group.GroupDuration));
    }

    /// <summary>True if the round is in its pause.</summary>
    public bool IsPause { get; }

    /// <summary>When the current achievements are replaced.</summary>
    public DateTime SlotEnd { get; }

    /// <summary>When the pause of this round begins.</summary>
    public DateTime End { get; }

    /// <summary>When the next round begins.</summary>
    public DateTime Next { get; }

    private static long Seconds(TimeSpan span) => (long)Math.Floor(span.TotalSeconds);

    private static long FloorTo(long value, long step) => (long)Math.Floor(value / (double)step) * step;

    private DateTime ToUtc(DateTime time) => _isLocal ? GameTime.ToUtc(time) : DateTime.SpecifyKind(time, DateTimeKind.Utc);
}
