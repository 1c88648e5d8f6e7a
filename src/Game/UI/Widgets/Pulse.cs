using Studio.Engine;

namespace Studio.Game;

/// <summary>A timer for components that update at an interval instead of every frame.</summary>
/// <param name="seconds">The interval between two updates.</param>
public sealed class Pulse(double seconds)
{
    private double _next;

    /// <summary>Returns true if an update is due, and restarts the interval. Always false when a layout is previewed without a game.</summary>
    public bool Beats()
    {
        if (GameApp.CurrentOrNull is null || EngineApp.Current.Clock.RealTime < _next)
        {
            return false;
        }

        Restart();
        return true;
    }

    /// <summary>Restarts the interval after an update.</summary>
    public void Restart() => _next = EngineApp.Current.Clock.RealTime + seconds;

    /// <summary>Makes an update due immediately, because something has changed.</summary>
    public void Hurry() => _next = 0;
}
