namespace Studio.Game;

/// <summary>A seedable sequence of 32-bit random numbers that is the same on every device.</summary>
public interface IRandom
{
    void Init(uint seed);

    uint Generate();
}
