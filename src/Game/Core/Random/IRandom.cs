namespace Studio.Game;

/// <summary>A seedable stream of 32-bit numbers that is the same on every device.</summary>
public interface IRandom
{
    void Init(uint seed);

    uint Generate();
}
