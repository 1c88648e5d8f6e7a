using System.Collections;

namespace Studio.Engine;

/// <summary>Starting and stopping the routines of a component.</summary>
public static class RoutineExtensions
{
    /// <summary>Runs the steps up to their first yield now, and the rest in the frames to come.</summary>
    public static Routine StartRoutine(this Component self, IEnumerator steps) => self.App.Routines.Start(self, steps);

    /// <summary>Stops all routines of this component.</summary>
    public static void StopRoutines(this Component self) => self.App.Routines.StopAll(component => ReferenceEquals(component, self));
}
