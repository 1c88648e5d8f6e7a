/*
 * Produces a reproducible sequence from one 64-bit counter: Generate64 advances and scrambles it,
 * Generate keeps the low 32 bits of that result, and Init restarts it.
 */
namespace Studio.Game;

/// <summary>The SplitMix64 generator. Any seed works well, including zero.</summary>
public sealed class SplitMix64(ulong seed = 0) : IRandom64, IRandom
{
    private ulong _state = seed;

    public void Init(uint seed) => _state = seed;

    public ulong Generate64()
    {
        ulong z = _state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }

    public uint Generate() => (uint)Generate64();
}
