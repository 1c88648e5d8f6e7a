using System.Diagnostics;

namespace Studio.Backend;

/// <summary>Measures the current speed of a transfer, regardless of earlier speeds.</summary>
internal sealed class Pace
{
    /// <summary>The speed is measured over this many bytes. A slow transfer needs a while for them, and a stalled one never finishes them.</summary>
    private const int PartBytes = 4 << 10;
    private long _partOn = Stopwatch.GetTimestamp();
    private int _part;
    private double _last;
    private bool _hasEnded;

    /// <summary>The current time per byte, in seconds, or 0 if nobody is waiting for the other end.</summary>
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

    /// <summary>Starts measuring: the other end has to send or receive from now on.</summary>
    public void Begin() => (_partOn, _part, _hasEnded) = (Stopwatch.GetTimestamp(), 0, false);

    /// <summary>Stops measuring, because nobody is waiting for the other end any more.</summary>
    public void End() => _hasEnded = true;
}
