using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells when it is time to look how things stand, for what doesn't do so at each frame.</summary>
/// <param name="seconds">From one look to the next.</param>
public sealed class Pulse(double seconds)
{
    private double _next;

    /// <summary>True when it is time to look; the next time is counted from then on. In a layout that is only looked at there is nothing to see.</summary>
    public bool Beats()
    {
        if (GameApp.CurrentOrNull is null || EngineApp.Current.Clock.RealTime < _next)
        {
            return false;
        }

        Restart();
        return true;
    }

    /// <summary>Somebody has looked just now.</summary>
    public void Restart() => _next = EngineApp.Current.Clock.RealTime + seconds;

    /// <summary>Something has changed: it is time to look.</summary>
    public void Hurry() => _next = 0;
}
