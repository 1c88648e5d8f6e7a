namespace Studio.Game;

/// <summary>A sequence of 64-bit random numbers that is the same on every device.</summary>
public interface IRandom64
{
    ulong Generate64();
}
