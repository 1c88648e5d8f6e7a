namespace Studio.Game;

/// <summary>The service's configuration of a duel journey. In lists of ranges and chances, the first match counts.</summary>
public sealed class DuelJourneyConfiguration
{
    private static readonly Logger _log = Logger.For<DuelJourneyConfiguration>();

    /// <summary>Defines the order of the bosses. If null, the boss depends on the event's id.</summary>
    public BossRotation? Bosses { get; private init; }

    public List<Ladder> Ladders { get; private init; } = [];

    /// <summary>
    /// Different ladders for certain players. A player gets the first entry whose requirements they meet, and keeps it for the whole journey.
    /// </summary>
    public List<Override> Overrides { get; private init; } = [];

    public List<ReviveCost> ReviveCosts { get; private init; } = [];

    /// <summary>Returns null and logs the reason if the configuration is invalid.</summary>
    public static DuelJourneyConfiguration? Parse(Dictionary<string, object?> raw)
    {
        // This is the only supported source.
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

    /// <summary>Reads ladders up to the first invalid one. An error in an override mustn't make the whole journey unavailable.</summary>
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
            _log.Error("The BossConfig of a journey is invalid");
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

    /// <summary>Defines which boss appears in which journey. They take turns.</summary>
    /// <param name="FirstEvent">The start of the first journey.</param>
    /// <param name="RecurSeconds">Seconds between the starts of two journeys.</param>
    /// <param name="IndexOffset">The index of the first journey's boss.</param>
    public sealed record BossRotation(DateTime FirstEvent, int RecurSeconds, int IndexOffset);

    /// <param name="PickChance">The chance of this ladder in percent.</param>
    /// <param name="NumLevels">The number of duels, including the one against the boss.</param>
    /// <param name="Bots">The difficulty of the bots before the boss.</param>
    public sealed record Ladder(int PickChance, int NumLevels, List<BotRange> Bots);

    /// <param name="MinLevel">The first duel of the range, starting at 1.</param>
    /// <param name="MaxLevel">The last duel of the range. Below 1 if the range has no end.</param>
    /// <param name="DifficultyEtid">The difficulty of the bots in this range.</param>
    public sealed record BotRange(int MinLevel, int MaxLevel, int DifficultyEtid);

    /// <param name="MinLevelsLeft">Minimum number of duels left to win.</param>
    /// <param name="MaxLevelsLeft">Maximum number of duels left to win; 0 for no limit.</param>
    /// <param name="Coins">The price of new lives.</param>
    public sealed record ReviveCost(int MinLevelsLeft, int MaxLevelsLeft, int Coins);

    /// <param name="Requirements">The requirements for getting these ladders.</param>
    public sealed record Override(List<Requirement> Requirements, List<Ladder> Ladders);
}
