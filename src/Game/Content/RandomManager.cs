namespace Studio.Game;

/// <summary>
/// Generates reproducible random numbers for a player. The states of the named random streams are saved in the player record, so that reloading the
/// game doesn't change the next numbers.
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

    /// <summary>Returns a random number of the named stream. The lower bound is inclusive, the upper bound exclusive.</summary>
    public int RollExclusive(string name, int minValueInclusive, int maxValueExclusive) =>
        Roll(name, minValueInclusive, unchecked(maxValueExclusive - minValueInclusive));

    /// <summary>Returns a random number of the named stream. Both bounds are inclusive.</summary>
    public int RollInclusive(string name, int minValueInclusive, int maxValueInclusive) =>
        Roll(name, minValueInclusive, unchecked(maxValueInclusive - minValueInclusive + 1));

    public int RollExclusive(int minValueInclusive, int maxValueExclusive) =>
        RollExclusive(DefaultRandomNameState, minValueInclusive, maxValueExclusive);

    public int RollInclusive(int minValueInclusive, int maxValueInclusive) =>
        RollInclusive(DefaultRandomNameState, minValueInclusive, maxValueInclusive);

    /// <summary>Logs the distribution of ten million numbers of the default stream.</summary>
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

    // Don't change this arithmetic, because saved streams depend on it. It takes the absolute value of a signed remainder.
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

    /// <summary>The generator doesn't support a seed of 0, but player records can contain one.</summary>
    private static uint Seed(uint seed) => seed == 0 ? Xorshift.DEFAULT_SEED : seed;
}
