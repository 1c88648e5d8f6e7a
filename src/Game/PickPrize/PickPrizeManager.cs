namespace Studio.Game;

/// <summary>
/// Pick-a-prize: at each stage the player picks one of several prizes, then stops or continues. A lost pick loses the pot. Everything that a run
/// promises is derived from its id, so that it looks the same each time.
/// </summary>
public sealed partial class PickPrizeManager
{
    /// <summary>Marks the prizes with which a jackpot is advertised.</summary>
    private const string ShowcaseMark = "show";

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeaturePickPrize);

    public EntityTemplate Template => ET.Get(KnownETs.FeaturePickPrize)!;

    public PickPrizeComponent Component => Template.Components.PickPrize;

    /// <summary>True if all stages are won and only the pot is still to be paid.</summary>
    public bool IsComplete => GetState().Stage >= Component.Stages.Count;

    /// <summary>Returns the run to display. A new one is only stored with its first pick.</summary>
    public PickPrizeState GetState() => Find(GameState.Player, KnownETs.FeaturePickPrize, GameTime.Now, playAgain: false);

    /// <summary>Returns the run for a command, storing it if it is new.</summary>
    public PickPrizeState GetState(Player player, int etid, DateTime now, bool playAgain = false) =>
        player.PickPrizeStates[etid] = Find(player, etid, now, playAgain);

    public int GetRetryCoinCost() => Component.GetRetryCost(GetState());

    /// <summary>Returns the price of another run in event tickets.</summary>
    public int GetPlayAgainCoinCost() => Component.GetPlayAgainCost(GetState());

    /// <summary>Returns the dice to win at a stage of the current run, or 0.</summary>
    public int GetTileReward(int stage) => GetStageTileEtids(next: false).GetValueOrDefault(stage);

    /// <inheritdoc cref="GetStageTileEtids(Player, PickPrizeComponent, int)"/>
    /// <param name="next">True for the run after the current one.</param>
    public Dictionary<int, int> GetStageTileEtids(bool next) => GetStageTileEtids(GameState.Player, Component, SeedOf(next));

    /// <summary>
    /// Returns the dice that stages can award. Each stage with a chance for dice gets a set that the player doesn't have yet, while there are any.
    /// </summary>
    public Dictionary<int, int> GetStageTileEtids(Player player, PickPrizeComponent component, int seed)
    {
        List<int> tiles = [.. component.TileRewards];
        tiles.ShuffleSeeded(seed);
        var missing = tiles.Where(tile => player.CosmeticsState?.TileStates.ContainsKey(tile) != true);
        return Enumerable.Range(0, component.Stages.Count)
            .Where(stage => component.Stages[stage].TileChance > 0)
            .Zip(missing)
            .ToDictionary(pair => pair.First, pair => pair.Second);
    }

    /// <summary>Returns the prize with which each jackpot is advertised.</summary>
    /// <param name="next">True for the run after the current one.</param>
    public Dictionary<int, Grant> GetJackpotPeekRewards(bool next)
    {
        var random = new Random(SeedOf(next));
        var tiles = GetStageTileEtids(next);
        var showcases = new Dictionary<int, Grant>();
        for (int i = 0; i < Component.Stages.Count; i++)
        {
            var stage = Component.Stages[i];
            if (!stage.Jackpot)
            {
                continue;
            }

            List<Grant> candidates = [.. PrizesOf(stage).Where(IsShowcase)];
            if (tiles.TryGetValue(i, out int tile))
            {
                candidates.Add(new Grant { GrantType = GrantType.TileStyleGrant, GrantSubjectId = tile });
            }

            if (candidates.Count > 0 && Resolve(candidates[random.Next(0, candidates.Count)]) is { } showcase)
            {
                showcases[i] = showcase;
            }
        }

        return showcases;
    }

    /// <summary>Returns whether a jackpot can be advertised with this prize.</summary>
    public static bool IsShowcase(Grant prize) => prize.MetaData == ShowcaseMark || prize.GrantType == GrantType.TileStyleGrant;

    private static IEnumerable<Grant> PrizesOf(PickPrizeStage stage) => stage.Loot.Rolls.SelectMany(roll => roll.Outcomes).SelectMany(outcome => outcome.Grants);

    /// <summary>An upgrade for dice is shown as the upgrade of one particular set.</summary>
    private static Grant? Resolve(Grant candidate)
    {
        if (candidate.GrantType != GrantType.TileSetCurrencyGrant)
        {
            return candidate.Clone();
        }

        var result = new LootTableResult();
        ServiceLocator.CollectionLevelManager.ProcessTileSetCurrencyGrant(
            GameState.Player, candidate, GameTime.Now, result, null, new GrantContext(GrantContextType.PickPrize));
        return result.ResourceGrants.FirstOrDefault();
    }

    private static PickPrizeState Find(Player player, int etid, DateTime now, bool playAgain)
    {
        var old = player.PickPrizeStates.GetValueOrDefault(etid);
        if (old is not null && !playAgain && (!old.Cooldown || old.IsResting(now)))
        {
            return old;
        }

        var run = new PickPrizeState { Id = (old?.Id ?? 0) + 1 };
        if (playAgain && old is not null)
        {
            run.CompletedCount = old.CompletedCount;
            run.CooldownTimestamp = old.CooldownTimestamp;
        }

        return run;
    }

    private int SeedOf(bool next) => unchecked(GetState().Seed + (next ? 1 : 0));
}
