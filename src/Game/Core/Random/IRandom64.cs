namespace Studio.Game;

/// <summary>A stream of 64-bit numbers that is the same on every device.</summary>
public interface IRandom64
{
    ulong Generate64();
}
