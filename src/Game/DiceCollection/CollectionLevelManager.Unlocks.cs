/*
 * Builds the table of what each collection level gives, and answers questions about it.
 * BuildCollectionLevelUnlocks first notes which set waits for which value of the unlock counter,
 * then passes the levels to AddUnlock one after the other. AddUnlock opens the next waiting set
 * where the level allows it, and otherwise takes the next reward of the cycle. The lookups read
 * these tables, so they find nothing until the build has run, and it has to run again when the
 * tuning or the player's experiments change.
 */
namespace Studio.Game;

// The unlocks of collection levels: the next tile set, or a reward from a repeating list.
public sealed partial class CollectionLevelManager
{
    /// <summary>Counts the sets that collection levels have unlocked.</summary>
    public const string SetUnlockCounter = "collection_set_unlocked";

    private const int LeastLimit = 500;
    private const int LevelsAhead = 100;

    /// <summary>
    /// The key is the counter value that a set requires. If two sets require the same value, the
    /// later one replaces the earlier.
    /// </summary>
    private readonly Dictionary<int, EntityTemplate> _tileSetUnlockedByCounter = [];
    /// <summary>
    /// Moves on only when a reward is taken from the cycle, so a level that opens a set doesn't
    /// skip one.
    /// </summary>
    private int _cycleIndex;

    /// <summary>The number of unlocked sets, by the collection levels that unlock one.</summary>
    public Dictionary<int, int> NumTileSetUnlockCounterByCollectionLevel { get; } = [];

    /// <summary>The rewards of the collection levels in ascending order.</summary>
    public List<CollectionLevelReward> CollectionLevelUnlocks { get; } = [];

    /// <summary>The rewards by collection level.</summary>
    public Dictionary<int, CollectionLevelReward> CollectionLevelUnlocksByLevel { get; } = [];

    /// <summary>Returns the first collection level that unlocks a set. Null if none does or none is required.</summary>
    public int? FindLevelThatUnlocks(Player player, TileSetComponent set) =>
        FindSetUnlock(player, set) is { } requirement
            ? NumTileSetUnlockCounterByCollectionLevel.Where(pair => pair.Value >= requirement.CheckAmount).Select(pair => (int?)pair.Key).FirstOrDefault()
            : null;

    /// <summary>Returns the last set that the player's collection level has unlocked, or null before the first.</summary>
    public TileSetComponent? FindNewestSet(Player player, DateTime now)
    {
        int level = player.GetResourceValue(KnownETs.ResourceCollectionLevel, now, includeExpiring: true);
        // The last match is the newest set only because the list is in ascending order of levels.
        return CollectionLevelUnlocks.LastOrDefault(unlock => unlock.TileSetUnlockEtid > 0 && unlock.CollectionLevelThreshold <= level) is { } last
            ? player.GetEntityTemplateById(last.TileSetUnlockEtid)?.Components?.TileSet
            : null;
    }

    public void BuildCollectionLevelUnlocks(Player player, DateTime currentTime)
    {
        CollectionLevelUnlocks.Clear();
        CollectionLevelUnlocksByLevel.Clear();
        NumTileSetUnlockCounterByCollectionLevel.Clear();
        _tileSetUnlockedByCounter.Clear();
        _cycleIndex = 0;
        // AddUnlock takes the index modulo the length of the cycle, which would divide by zero for
        // an empty one. All tables stay empty then.
        if (CollectionLevelTuning.RewardCycle.Count == 0)
        {
            return;
        }

        foreach (var set in TileSetEts.Where(et => !et.Components.TileSet.IsPremiumSet))
        {
            if (FindSetUnlock(player, set.Components.TileSet) is { } requirement)
            {
                _tileSetUnlockedByCounter[requirement.CheckAmount] = set;
            }
        }

        var withSet = player.GetExperimentVariant(ExperimentNames.CosmeticMetaV2, 0) > 0
            ? CollectionLevelTuning.SetsUnlockedByCollectionLevelVariant
            : CollectionLevelTuning.SetsUnlockedByCollectionLevel;
        bool opensSetAtOnce = player.GetExperimentVariant(ExperimentNames.TileMetaFtueV2, 0) == 1;
        int level = player.GetResourceValue(KnownETs.ResourceCollectionLevel, currentTime, includeExpiring: true);
        // The table covers each level named in the tuning, at least 500 levels, and 100 more than
        // the player has: at level 450 the limit is 550 or higher.
        int limit = CollectionLevelTuning.SetsUnlockedByCollectionLevel.Keys.Concat(CollectionLevelTuning.SetsUnlockedByCollectionLevelVariant.Keys).Append(LeastLimit).Append(level + LevelsAhead).Max();
        // The steps have to come in ascending order, because AddUnlock derives both the next set
        // and the next reward from the calls before it.
        foreach (int threshold in CollectionLevelTuning.FindSteps(limit))
        {
            AddUnlock(threshold, withSet.ContainsKey(threshold) || (threshold == 1 && opensSetAtOnce));
        }
    }

    private void AddUnlock(int threshold, bool canOpenSet)
    {
        // The counter value that the next set must wait for: after two opened sets it is 3. If no
        // set requires 3, this number never grows, and all further levels give rewards of the
        // cycle. The required values therefore have to run from 1 without a gap.
        int sets = NumTileSetUnlockCounterByCollectionLevel.Count + 1;
        CollectionLevelReward reward;
        if (canOpenSet && _tileSetUnlockedByCounter.TryGetValue(sets, out var set))
        {
            NumTileSetUnlockCounterByCollectionLevel[threshold] = sets;
            reward = new() { Grant = new() { GrantType = GrantType.CounterGrant, GrantSubject = SetUnlockCounter, GrantAmount = 1 }, TileSetUnlockEtid = set.EntityTemplateId };
        }
        else
        {
            // With a cycle of 3 rewards, an index of 4 gives the entry 1.
            var next = CollectionLevelTuning.RewardCycle[_cycleIndex++ % CollectionLevelTuning.RewardCycle.Count];
            reward = new() { Grant = next.Grant, ChestType = next.ChestType };
        }

        reward.CollectionLevelThreshold = threshold;
        CollectionLevelUnlocks.Add(reward);
        CollectionLevelUnlocksByLevel[threshold] = reward;
    }

    /// <summary>
    /// Null for a set whose unlocking doesn't depend on this counter. Such a set gets no place in
    /// the table.
    /// </summary>
    private static Requirement? FindSetUnlock(Player player, TileSetComponent set) =>
        GetRequirements(player, set).Unlock.FirstOrDefault(r => r.RequirementType == RequirementType.CounterRequirement && r.CheckSubject == SetUnlockCounter);
}
