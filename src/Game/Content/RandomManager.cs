namespace Studio.Game;

/// <summary>
/// A player's replayable chance: named streams of numbers whose states are kept in the player's record, so that a reload changes
/// nothing about what comes next.
/// </summary>
public sealed class RandomManager
{
    public const string DefaultRandomNameState = "Default";
    private static readonly Logger _log = Logger.For<RandomManager>();
    private readonly Dictionary<string, IRandom> _rngStates = [];
    private readonly Player _player;
    private readonly Xorshift _globalRNG;

    public RandomManager(Player player)
    {
        _player = player;
        _globalRNG = new Xorshift(Seed(player.GlobalRngSeed));
    }

    /// <summary>A number of the named stream from the lower bound up to, but without, the upper one.</summary>
    public int RollExclusive(string name, int minValueInclusive, int maxValueExclusive) =>
        Roll(name, minValueInclusive, unchecked(maxValueExclusive - minValueInclusive));

    /// <summary>A number of the named stream between the bounds, both included.</summary>
    public int RollInclusive(string name, int minValueInclusive, int maxValueInclusive) =>
        Roll(name, minValueInclusive, unchecked(maxValueInclusive - minValueInclusive + 1));

    public int RollExclusive(int minValueInclusive, int maxValueExclusive) =>
        RollExclusive(DefaultRandomNameState, minValueInclusive, maxValueExclusive);

    public int RollInclusive(int minValueInclusive, int maxValueInclusive) =>
        RollInclusive(DefaultRandomNameState, minValueInclusive, maxValueInclusive);

    /// <summary>Logs how evenly the default stream spreads ten million numbers.</summary>
    public void Test()
    {
        const int Count = 10_000_000, Min = 0, Max = 10;
        _log.Error($"Starting RNG test with {Count} {Min} to {Max}");
        var seen = new OrderedDictionary<int, int>();
        for (int i = 0; i < Count; i++)
        {
            int value = RollExclusive(Min, Max);
            seen[value] = seen.GetValueOrDefault(value) + 1;
        }

        _log.Error("Completed RNG test, results are");
        foreach (var (value, count) in seen)
        {
            _log.Error($"{value} {count}");
        }
    }

    // The stored streams depend on this very arithmetic: a signed remainder without its sign.
    private int Roll(string name, int min, int span) => unchecked(min + Math.Abs((int)RollRaw(name) % Math.Max(span, 1)));

    private uint RollRaw(string name)
    {
        if (!_rngStates.TryGetValue(name, out var stream))
        {
            if (!_player.RngState.TryGetValue(name, out uint seed))
            {
                _player.GlobalRngSeed = _globalRNG.Generate();
                _player.RngState[name] = seed = Seed(unchecked(_player.GlobalRngSeed + 1));
            }

            _rngStates[name] = stream = new Xorshift(Seed(seed));
        }

        return _player.RngState[name] = stream.Generate();
    }

    /// <summary>The generator knows no seed of zero, but a player's record can hold one.</summary>
    private static uint Seed(uint seed) => seed == 0 ? Xorshift.DEFAULT_SEED : seed;
}
