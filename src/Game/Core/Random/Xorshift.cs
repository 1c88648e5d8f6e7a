namespace Studio.Game;

/// <summary>Marsaglia's 32-bit xorshift generator (13, 17, 5). Its whole state is one number, which can be saved.</summary>
public sealed class Xorshift : IRandom
{
    public const uint DEFAULT_SEED = 2463534242;

    public Xorshift()
    {
    }

    public Xorshift(uint seed) => Init(seed);

    public uint State { get; private set; } = DEFAULT_SEED;

    public void Init(uint seed)
    {
        if (seed == 0)
        {
            throw new ArgumentException("RNG seed may not be all zero", nameof(seed));
        }

        State = seed;
    }

    public uint Generate()
    {
        uint next = State;
        next ^= next << 13;
        next ^= next >> 17;
        next ^= next << 5;
        return State = next;
    }
}
