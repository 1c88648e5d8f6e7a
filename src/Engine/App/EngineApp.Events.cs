namespace Studio.Engine;

/// <summary>Handles the host's events and passes them on.</summary>
public sealed partial class EngineApp
{
    private readonly List<HostEvent> _events = [];

    /// <summary>Handles the events since the last frame. Returns false if there were none.</summary>
    private bool ReadInput()
    {
        _events.Clear();
        Host.PollEvents(_events);
        Input.BeginFrame();
        for (int i = 0; i < _events.Count; i++)
        {
            if (!IsOvertaken(i))
            {
                TakeIn(_events[i]);
            }
        }

        return _events.Count > 0;
    }

    private void TakeIn(HostEvent e)
    {
        try
        {
            Handle(e);
        }
        catch (Exception error)
        {
            Log.Error($"Input {e.Kind} failed", error);
        }
    }

    /// <summary>A mouse reports more often than frames are drawn. Only its movement from frame to frame matters.</summary>
    private bool IsOvertaken(int index)
    {
        for (int next = index + 1; _events[index].Kind == HostEventKind.PointerMove && next < _events.Count; next++)
        {
            if (_events[next].PointerId == _events[index].PointerId)
            {
                return _events[next].Kind == HostEventKind.PointerMove;
            }
        }

        return false;
    }

    private void Handle(HostEvent e)
    {
        switch (e.Kind)
        {
            case HostEventKind.Quit:
                Quit();
                break;
            case HostEventKind.Paused or HostEventKind.Resumed:
                bool paused = IsPaused = e.Kind == HostEventKind.Paused;
                if (!paused)
                {
                    Clock.ReadZoneAnew();
                }

                Input.Handle(e);
                Scene.Lifecycle.TellAll(c => c.OnAppPause(paused));
                PauseChanged?.Invoke(paused);
                break;
            default:
                Input.Handle(e);
                break;
        }

        HostEventReceived?.Invoke(e);
    }
}
