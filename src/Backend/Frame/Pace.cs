using System.Diagnostics;

namespace Studio.Backend;

/// <summary>How fast something comes or goes just now, whatever it did before.</summary>
internal sealed class Pace
{
    /// <summary>Who is slow needs a while for so much, and who has stopped needs for ever.</summary>
    private const int PartBytes = 4 << 10;
    private long _partOn = Stopwatch.GetTimestamp();
    private int _part;
    private double _last;
    private bool _hasEnded;

    /// <summary>The seconds that a byte takes.</summary>
    public double SecondsPerByte => _hasEnded ? 0 : Math.Max(_last, Stopwatch.GetElapsedTime(_partOn).TotalSeconds / Math.Max(_part, PartBytes));

    public void Go(int bytes)
    {
        _part += bytes;
        if (_part >= PartBytes)
        {
            _last = Stopwatch.GetElapsedTime(_partOn).TotalSeconds / _part;
            Begin();
        }
    }

    /// <summary>The other end has to do something from now on.</summary>
    public void Begin() => (_partOn, _part, _hasEnded) = (Stopwatch.GetTimestamp(), 0, false);

    /// <summary>Nobody waits for the other end any more.</summary>
    public void End() => _hasEnded = true;
}
