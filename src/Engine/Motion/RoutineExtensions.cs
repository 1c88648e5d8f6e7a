using System.Collections;

namespace Studio.Engine;

/// <summary>Starts and stops a component's coroutines.</summary>
public static class RoutineExtensions
{
    /// <summary>Runs the routine up to its first yield now, and the rest in later frames.</summary>
    public static Routine StartRoutine(this Component self, IEnumerator steps) => self.App.Routines.Start(self, steps);

    /// <summary>Stops all routines of this component.</summary>
    public static void StopRoutines(this Component self) => self.App.Routines.StopAll(component => ReferenceEquals(component, self));
}
