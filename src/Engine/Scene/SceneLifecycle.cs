/*
 * Takes components through their lives, using the flags IsAwake, IsRunning and IsStarted on each
 * component to decide what is still due. Wake leads to SetRunning, which enters the component in
 * the update lists and queues its Start; the Run methods then work through those lists. Stopping
 * takes it out of the update lists again, and End does so before the final OnDestroy. Each
 * callback goes through Guard.
 */
namespace Studio.Engine;

/// <summary>Runs the callbacks of components in a fixed order. An exception is logged and doesn't affect other components.</summary>
internal sealed class SceneLifecycle(Scene scene)
{
    private readonly RunList _updates = new();
    private readonly RunList _lateUpdates = new();
    /// <summary>
    /// Collects the components waiting for Start. RunStarts swaps it with the second list, so both
    /// are reused.
    /// </summary>
    private List<Component> _starts = [];
    private List<Component> _startsRunning = [];

    public void Wake(Component component)
    {
        if (component.IsDestroyed)
        {
            return;
        }

        if (!component.IsAwake)
        {
            // Set before the call, so that neither a nested Wake nor an exception makes Awake run
            // twice.
            component.IsAwake = true;
            Guard(component, static c => c.Awake());
        }

        // Read after Awake, which may have changed it.
        if (component.Enabled)
        {
            SetRunning(component, true);
        }
    }

    public void SetRunning(Component component, bool running)
    {
        // Starting needs an active owner, but stopping doesn't: the owner is already marked
        // inactive when its components are stopped.
        if (component.IsRunning == running || component.IsDestroyed || (running && component.OwnerOrNull is not { ActiveInHierarchy: true }))
        {
            return;
        }

        component.IsRunning = running;
        var kind = ComponentKind.Of(component.GetType());
        if (!running)
        {
            _updates.Remove(component);
            _lateUpdates.Remove(component);
            Guard(component, static c => c.OnDisable());
            return;
        }

        if (kind.HasUpdate)
        {
            _updates.Add(component);
        }

        if (kind.HasLateUpdate)
        {
            _lateUpdates.Add(component);
        }

        if (!component.IsStarted)
        {
            if (kind.HasStart)
            {
                // A component switched off and on before its Start is queued twice; IsStarted
                // makes RunStarts skip the second entry.
                _starts.Add(component);
            }
            else
            {
                // Without a Start there is nothing to wait for, and RunLateUpdates would otherwise
                // skip the component.
                component.IsStarted = true;
            }
        }

        // Comes last, so that a component disabling itself in OnEnable is taken out of lists it
        // has already entered.
        Guard(component, static c => c.OnEnable());
    }

    /// <summary>
    /// Must be called before IsDestroyed is set, or SetRunning returns early and OnDisable is lost.
    /// OnDestroy runs even if the component never awoke.
    /// </summary>
    public void End(Component component)
    {
        SetRunning(component, false);
        Guard(component, static c => c.OnDestroy());
    }

    /// <summary>Starts all components enabled since the last frame, including those that are created meanwhile.</summary>
    public void RunStarts()
    {
        // A Start that enables further components adds them to the other list, which leaves the
        // inner loop undisturbed and causes another round.
        while (_starts.Count > 0)
        {
            (_starts, _startsRunning) = (_startsRunning, _starts);
            foreach (var component in _startsRunning)
            {
                // A component disabled meanwhile is dropped here but stays unstarted, so enabling
                // it again queues it anew.
                if (component.IsRunning && !component.IsStarted && !component.IsDestroyed)
                {
                    component.IsStarted = true;
                    Guard(component, static c => c.Start());
                }
            }

            _startsRunning.Clear();
        }
    }

    public void RunUpdates() => _updates.ForEach(this, static (self, c) => self.Guard(c, static x => x.Update()));

    public void RunLateUpdates() => _lateUpdates.ForEach(this, static (self, c) =>
    {
        // Components created by an update of this frame are started after the late updates.
        if (c.IsStarted)
        {
            self.Guard(c, static x => x.LateUpdate());
        }
    });

    public void TellAll(Action<Component> callback)
    {
        // Subtree returns its first node even if inactive, hence the extra filter for roots. The
        // array is complete before the first callback, so callbacks may change the tree. Disabled
        // components are told too.
        foreach (var component in scene.RootList.ToArray().SelectMany(root => root.Subtree(false)).Where(n => n.ActiveInHierarchy).SelectMany(n => n.Components).ToArray())
        {
            Guard(component, callback);
        }
    }

    private void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception e)
        {
            scene.App.Log.Error($"{component.Path} failed", e);
        }

        scene.App.KeepMoving();
    }
}
