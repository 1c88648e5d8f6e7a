namespace Studio.Game;

/// <summary>Defines how long a player must have been away to see an advert on returning.</summary>
public sealed partial class AppOpenAdComponent
{
    public bool Allows(float suspendDuration) =>
        suspendDuration >= MinSuspendDurationSeconds && (MaxSuspendDurationSeconds <= 0 || suspendDuration <= MaxSuspendDurationSeconds);
}
