namespace Studio.Game;

/// <summary>After which absences an advert may greet the player.</summary>
public sealed partial class AppOpenAdComponent
{
    public bool Allows(float suspendDuration) =>
        suspendDuration >= MinSuspendDurationSeconds && (MaxSuspendDurationSeconds <= 0 || suspendDuration <= MaxSuspendDurationSeconds);
}
