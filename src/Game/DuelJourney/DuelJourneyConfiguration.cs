namespace Studio.Game;

/// <summary>How the way up a journey of duels is made, as the service tells it. Ranges and chances are looked through in their order.</summary>
public sealed class DuelJourneyConfiguration
{
    private static readonly Logger _log = Logger.For<DuelJourneyConfiguration>();

    /// <summary>Which boss waits; null to go by the event's id.</summary>
    public BossRotation? Bosses { get; private init; }

    public List<Ladder> Ladders { get; private init; } = [];

    /// <summary>Ladders for some players. The first one whose requirements a player meets stays with the player for the whole journey.</summary>
    public List<Override> Overrides { get; private init; } = [];

    public List<ReviveCost> ReviveCosts { get; private init; } = [];

    /// <summary>Gives null, and says why, for one that can't be read.</summary>
    public static DuelJourneyConfiguration? Parse(Dictionary<string, object?> raw)
    {
        // There is only one source so far.
        if (raw.SafeGetString("SeedSource") != "EventId")
        {
            return Fail("SeedSource");
        }

        if (ReadLadders(raw) is not { } ladders)
        {
            return null;
        }

        var costs = ReadAll(raw, "ReviveCosts", static cost => cost.SafeGetInt("CoinCost", -1) is >= 0 and var coins
            ? new ReviveCost(cost.SafeGetInt("MinLevelsLeft"), cost.SafeGetInt("MaxLevelsLeft"), coins)
            : null);
        var overrides = raw.ContainsKey("OverrideConfigs")
            ? ReadAll(raw, "OverrideConfigs", static entry => entry.SafeGetList("Requirements") is { } requirements ? new Override(Requirement.Parse(requirements), ReadUntilFault(entry)) : null)
            : [];
        return costs is null || overrides is null ? null : new() { Bosses = ReadBosses(raw), Ladders = ladders, Overrides = overrides, ReviveCosts = costs };
    }

    private static List<Ladder>? ReadLadders(Dictionary<string, object?> raw) => ReadAll(raw, "Levels", ReadLadder);

    /// <summary>A fault in the ladders for some players takes the journey from nobody: those before it stay.</summary>
    private static List<Ladder> ReadUntilFault(Dictionary<string, object?> raw) =>
        [.. (raw.SafeGetList("Levels") ?? []).Select(level => level is Dictionary<string, object?> found ? ReadLadder(found) : null).TakeWhile(ladder => ladder is not null).OfType<Ladder>()];

    private static Ladder? ReadLadder(Dictionary<string, object?> raw) =>
        raw.SafeGetInt("PickChance", -1) is >= 0 and var chance && raw.SafeGetInt("NumLevels", -1) is >= 0 and var count && ReadAll(raw, "BotDifficulties", ReadBots) is { } bots
            ? new(chance, count, bots)
            : null;

    private static BotRange? ReadBots(Dictionary<string, object?> raw)
    {
        string name = raw.SafeGetString("BotDifficultyEtid");
        var template = name.Length == 0 ? null : ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateByNameThisIsExpensive(name.StartsWith("e_", StringComparison.Ordinal) ? name : "e_" + name);
        return template is null ? null : new(raw.SafeGetInt("MinLevel"), raw.SafeGetInt("MaxLevel"), template.EntityTemplateId);
    }

    private static BossRotation? ReadBosses(Dictionary<string, object?> raw)
    {
        if (raw.SafeGetDict("BossConfig") is not { } bosses)
        {
            return null;
        }

        var (first, seconds, offset) = (bosses.SafeGetDateTime("FirstEvent"), bosses.SafeGetInt("RecurSeconds", -1), bosses.SafeGetInt("IndexOffset", -1));
        if (first == default || seconds < 1 || offset == -1)
        {
            _log.Error("The bosses of a journey have no order that can be read");
            return null;
        }

        return new(first, seconds, offset);
    }

    private static List<T>? ReadAll<T>(Dictionary<string, object?> raw, string key, Func<Dictionary<string, object?>, T?> read)
        where T : class
    {
        var all = raw.SafeGetList(key)?.ConvertAll(entry => entry is Dictionary<string, object?> found ? read(found) : null);
        if (all is null || all.Contains(null))
        {
            _log.Error($"Failed to parse {key} of a journey");
            return null;
        }

        return all!;
    }

    private static DuelJourneyConfiguration? Fail(string key)
    {
        _log.Error($"Failed to parse {key}");
        return null;
    }

    /// <summary>Each journey has the next boss.</summary>
    /// <param name="FirstEvent">When the first of all journeys began.</param>
    /// <param name="RecurSeconds">From one journey to the next.</param>
    /// <param name="IndexOffset">The boss of the first one.</param>
    public sealed record BossRotation(DateTime FirstEvent, int RecurSeconds, int IndexOffset);

    /// <param name="PickChance">In percent.</param>
    /// <param name="NumLevels">How many duels there are, with that against the boss.</param>
    /// <param name="Bots">How well the others play.</param>
    public sealed record Ladder(int PickChance, int NumLevels, List<BotRange> Bots);

    /// <param name="MinLevel">The first duel, counted from 1.</param>
    /// <param name="MaxLevel">The last one; below 1 for all that follow.</param>
    /// <param name="DifficultyEtid">How the bots there play.</param>
    public sealed record BotRange(int MinLevel, int MaxLevel, int DifficultyEtid);

    /// <param name="MinLevelsLeft">How many duels there are still to win, at least.</param>
    /// <param name="MaxLevelsLeft">And at most; 0 for any number.</param>
    /// <param name="Coins">What new lives cost then.</param>
    public sealed record ReviveCost(int MinLevelsLeft, int MaxLevelsLeft, int Coins);

    /// <param name="Requirements">Who gets these ladders.</param>
    public sealed record Override(List<Requirement> Requirements, List<Ladder> Ladders);
}
