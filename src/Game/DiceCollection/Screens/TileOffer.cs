namespace Studio.Game;

/// <summary>What the player can do with a dice tile now, and the price.</summary>
public sealed class TileOffer
{
    public TileOffer(int tileEtid, TileSetComponent set)
    {
        var player = GameState.Player;
        TileEtid = tileEtid;
        Style = tileEtid > 0 ? ET.Get(tileEtid)?.Components.TileStyle : null;
        Level = player.CosmeticsState?.TileStates.GetValueOrDefault(tileEtid)?.Level ?? 0;
        Parts = player.CosmeticsState?.TilePartsByTileEtid.GetValueOrDefault(tileEtid) ?? 0;
        SetCurrency = set.TileSetCurrencyEtid;
        IsEquipped = Math.Max(player.CosmeticsState?.EquippedTileEtid ?? 0, 0) == Math.Max(tileEtid, 0);
        if (Style is { } style && !IsOwned)
        {
            SetCurrency = style.OverrideTileCurrency >= 1 ? style.OverrideTileCurrency : SetCurrency;
            SetCost = style.UnlockCost;
        }
        else if (NextLevel is { } next)
        {
            UpgradeCost = next.TileUpgradeCurrencyCost;
            SetCost = ServiceLocator.Requirements.CheckRequirements(next.TileSetCurrencyRequirement, player, GameTime.Now) ? next.TileSetCurrencyCost : 0;
        }
    }

    /// <summary>Whether tiles are made from parts that players find. Otherwise they are bought.</summary>
    public static bool ComeInParts => GameState.Player.GetExperimentVariant(ExperimentNames.CosmeticMetaV2, 0) > 0;

    public int TileEtid { get; }

    /// <summary>Null for the classic look, which everybody has.</summary>
    public TileStyleComponent? Style { get; }

    /// <summary>0 for a tile that the player doesn't have.</summary>
    public int Level { get; }

    public int Parts { get; }

    public bool IsOwned => Level > 0;

    public bool IsEquipped { get; }

    /// <summary>The currency for buying the tile. Upgrades also cost a currency that all sets share.</summary>
    public int SetCurrency { get; }

    public int SetCost { get; }

    public int UpgradeCost { get; }

    /// <summary>By how much the collection level would increase.</summary>
    public int Increase => ServiceLocator.CollectionLevelManager.CollectionLevelTuning.CollectionLevelIncreases.ElementAtOrDefault(Level);

    /// <summary>The next upgrade of a tile that the player owns. Null at its highest level, and for looks without levels.</summary>
    public TileStyleUpgradeLevel? NextLevel =>
        IsOwned && Style is { IsDefaultTile: false, IsExclusiveTile: false } style && Level < ServiceLocator.CollectionLevelManager.CollectionLevelTuning.CollectionLevelIncreases.Count
            ? style.UpgradeLevels.ElementAtOrDefault(Level - 1)
            : null;

    public bool CanBuy => !IsOwned && Style is not null && !ComeInParts;

    public bool CanAfford => Has(SetCurrency, SetCost) && Has(KnownETs.ResourceTileUpgrade, UpgradeCost);

    private static bool Has(int currency, int amount) =>
        amount == 0 || GameState.Player.GetResourceValue(currency, GameTime.Now, includeExpiring: true) >= amount;
}
