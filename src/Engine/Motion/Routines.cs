/*
 * Holds the started routines and advances them each time the app raises Ticked. Start runs the
 * first step immediately. Stopping only marks a routine, and Tick removes the marked ones after
 * its loop, so the list never shrinks while it is being walked.
 */
using System.Collections;

namespace Studio.Engine;

/// <summary>The running routines of an app.</summary>
public sealed class Routines
{
    private readonly List<Routine> _running = [];

    internal Routines(EngineApp app) => app.Ticked += Tick;

    internal Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.SceneObject.ActiveInHierarchy)
        {
            owner.App.Log.Warning($"{owner.Path} is inactive, so it can't start a routine");
            routine.Stop();
            return routine;
        }

        // The guard notices when the object is deactivated, however briefly.
        owner.SceneObject.GetOrAddComponent<RoutineGuard>();
        // Listed before its first step, so that StopAll called from within that step finds it.
        _running.Add(routine);
        routine.Step();
        return routine;
    }

    internal void StopAll(Predicate<Component> ofOwner)
    {
        foreach (var routine in _running)
        {
            if (ofOwner(routine.Owner))
            {
                routine.Stop();
            }
        }
    }

    private void Tick()
    {
        // Routines started during the loop are added behind this count. They have had their first
        // step and wait for the next tick.
        int count = _running.Count;
        for (int i = 0; i < count; i++)
        {
            if (_running[i].Owner.IsDestroyed)
            {
                _running[i].Stop();
            }

            if (_running[i].IsRunning)
            {
                _running[i].Tick();
            }
        }

        if (count > 0)
        {
            _running.RemoveAll(routine => !routine.IsRunning);
        }
    }
}
