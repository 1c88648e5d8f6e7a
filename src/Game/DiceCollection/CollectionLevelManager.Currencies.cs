namespace Studio.Game;

// The currencies of tile sets: how much of each can still be spent, and the badge for an affordable tile.
public sealed partial class CollectionLevelManager
{
    private const string PatchFlag = "cosmetics_unlock_patch";

    /// <summary>The price of the cheapest missing tile in each set at the start of the game, by the set's currency.</summary>
    public Dictionary<int, int> TileSetPricesByCurrency { get; } = [];

    /// <summary>Returns the currency with which the player can buy a tile now, or 0.</summary>
    public int CanAffordAnyTile(Player player, DateTime now) =>
        TileSetPricesByCurrency.FirstOrDefault(pair => player.GetResourceValue(pair.Key, now, includeExpiring: true) >= pair.Value).Key;

    /// <summary>Tracks changes of the tile sets' currencies. Called before the new amount is stored.</summary>
    public void OnResourceChanged(Player player, int currencyEtid, int oldAmount, int newAmount)
    {
        if (!TileSetPricesByCurrency.TryGetValue(currencyEtid, out int price))
        {
            return;
        }

        if (newAmount < oldAmount && player.CosmeticsState is { } state)
        {
            if (newAmount < price)
            {
                state.BadgesActive.Remove(currencyEtid);
                state.BadgesAmount.Remove(currencyEtid);
            }

            return;
        }

        if (player.CosmeticsState?.TileSetCurrsTotals is { } totals && totals.TryGetValue(currencyEtid, out int total))
        {
            totals[currencyEtid] = total - (newAmount - oldAmount);
        }

        if (newAmount >= price && player.CosmeticsState?.BadgesAmount.ContainsKey(currencyEtid) != true)
        {
            var cosmetics = player.CosmeticsState ??= new();
            cosmetics.BadgesAmount[currencyEtid] = newAmount;
            cosmetics.BadgesActive[currencyEtid] = true;
        }
    }

    /// <summary>Corrects the number of unlocked tile sets in older player records, once.</summary>
    public void FixMissedCollectionSetUnlocks(Player player, DateTime currentTime)
    {
        if (player.GetExperimentVariant(ExperimentNames.CosmeticsCounterFix, 0) != 1 || player.Flags.GetValueOrDefault(PatchFlag) == 1)
        {
            return;
        }

        int level = player.GetResourceValue(KnownETs.ResourceCollectionLevel, currentTime, includeExpiring: true);
        int sets = CollectionLevelUnlocksByLevel.Count(pair => pair.Key <= level && pair.Value.TileSetUnlockEtid >= 1);
        if (player.Counters.GetValueOrDefault(SetUnlockCounter) < sets)
        {
            player.Counters[SetUnlockCounter] = sets;
        }

        player.Flags[PatchFlag] = 1;
    }

    private void InitCurrencies(Player player)
    {
        TileSetPricesByCurrency.Clear();
        var totals = new Dictionary<int, int>();
        foreach (var set in OrdinarySets)
        {
            int total = 0;
            foreach (int id in set.TileStyleEtids)
            {
                if (player.GetEntityTemplateById(id)?.Components?.TileStyle is not { } style)
                {
                    continue;
                }

                int level = player.CosmeticsState?.TileStates.GetValueOrDefault(id)?.Level ?? 0;
                total += style.UpgradeLevels.Skip(Math.Max(0, level - 1)).Sum(step => step.TileSetCurrencyCost);
                if (level == 0)
                {
                    total += style.UnlockCost;
                    int cheapest = TileSetPricesByCurrency.GetValueOrDefault(set.TileSetCurrencyEtid, int.MaxValue);
                    TileSetPricesByCurrency[set.TileSetCurrencyEtid] = Math.Min(cheapest, style.UnlockCost);
                }
            }

            totals[set.TileSetCurrencyEtid] = total;
        }

        if (CollectionLevelTuning.TileSetCurrsTotalsVersion > (player.CosmeticsState?.TileSetCurrsTotalsVersion ?? 0))
        {
            SetTileCurrTotalCommand.Create(totals).Enqueue().WrapErrors();
        }
    }
}
