namespace Studio.Game;

/// <summary>The rules by which an advert may greet a player who comes back.</summary>
public sealed partial class AppOpenAdComponent
{
    public bool Allows(float suspendDuration) =>
        suspendDuration >= MinSuspendDurationSeconds && (MaxSuspendDurationSeconds <= 0 || suspendDuration <= MaxSuspendDurationSeconds);
}
