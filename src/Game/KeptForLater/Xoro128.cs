/*
 * Produces pseudo-random numbers from two 64-bit words of state, which Init sets and each
 * Generate64 call advances. Without Init, the state starts from the JUMP constants, so each new
 * instance gives the same sequence.
 */
using System.Numerics;

namespace Studio.Game;

/// <summary>The xoroshiro128+ generator (55, 14, 36), which can jump ahead by 2^64 steps.</summary>
public sealed class Xoro128 : IRandom64, IRandom
{
    private static readonly ulong[] JUMP = [0xBEAC0467EBA5FACB, 0xD86B048B86AA9922];

    private ulong _state0 = JUMP[0];
    private ulong _state1 = JUMP[1];

    public void Init(uint seed)
    {
        var seeds = new SplitMix64(seed);
        Init(seeds.Generate64(), seeds.Generate64());
    }

    public void Init(ulong seed0, ulong seed1)
    {
        // From two zeros, the shifts, rotations and XORs would yield only zeros forever.
        if (seed0 == 0 && seed1 == 0)
        {
            throw new ArgumentException("Seed values cannot be both zero");
        }

        _state0 = seed0;
        _state1 = seed1;
    }

    public ulong Generate64()
    {
        ulong s0 = _state0;
        ulong s1 = _state1;
        // The sum is taken before the state advances, so the first output is the sum of the two
        // seeds.
        ulong result = s0 + s1;
        s1 ^= s0;
        _state0 = BitOperations.RotateLeft(s0, 55) ^ s1 ^ (s1 << 14);
        _state1 = BitOperations.RotateLeft(s1, 36);
        return result;
    }

    /// <summary>
    /// Keeps the low 32 bits, but still uses up a whole step.
    /// </summary>
    public uint Generate() => (uint)Generate64();

    /// <summary>Skips 2^64 steps, for a sequence that doesn't overlap with the current one.</summary>
    public void Jump()
    {
        ulong a0 = 0;
        ulong a1 = 0;
        foreach (ulong word in JUMP)
        {
            for (int bit = 0; bit < 64; bit++)
            {
                // Collects the XOR of the states at the set bits. The generator must step for
                // clear bits too, and the state is replaced only after all 128 steps.
                if ((word >> bit & 1) != 0)
                {
                    a0 ^= _state0;
                    a1 ^= _state1;
                }

                Generate64();
            }
        }

        _state0 = a0;
        _state1 = a1;
    }
}
