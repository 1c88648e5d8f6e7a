using Studio.Engine;

namespace Studio.Game;

/// <summary>For what looks now and then how things stand, rather than at each frame.</summary>
/// <param name="seconds">From one look to the next.</param>
public sealed class Pulse(double seconds)
{
    private double _next;

    /// <summary>True when it is time to look; the next time is counted from then on.</summary>
    public bool Beats()
    {
        double now = EngineApp.Current.Clock.RealTime;
        if (now < _next)
        {
            return false;
        }

        _next = now + seconds;
        return true;
    }

    /// <summary>Something has changed: it is time to look.</summary>
    public void Hurry() => _next = 0;
}
