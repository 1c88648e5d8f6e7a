namespace Studio.Game;

/// <summary>The levels that the player reaches by collecting dice tiles. So far without rewards, and parts only for named tiles.</summary>
public sealed class CollectionLevelManager
{
    /// <summary>The reward of each collection level that has one.</summary>
    public Dictionary<int, CollectionLevelReward> CollectionLevelUnlocksByLevel { get; } = [];

    /// <summary>Follows the currencies of the tile sets.</summary>
    public void OnResourceChanged(Player player, int currencyEtid, int oldAmount, int newAmount)
    {
    }

    /// <summary>Repairs the count of unlocked tile sets of older records.</summary>
    public void FixMissedCollectionSetUnlocks(Player player, DateTime currentTime)
    {
    }

    /// <summary>Gives the currency of a tile set that it chooses; none can be chosen yet.</summary>
    public void ProcessTileSetCurrencyGrant(
        Player player, Grant grant, DateTime currentTime, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
    }

    /// <summary>Gives parts of the tile that the grant names. They don't enter the results.</summary>
    public void ProcessTilePartGrant(
        Player player, Grant grant, DateTime currentTime, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
        var tuning = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)?.Components?.CollectionLevelTuning;
        if (grant.GrantSubjectId != 0 && tuning?.CollectionLevelIncreases.Count > 0)
        {
            player.GrantTilePart(grant.GrantSubjectId, grant.GrantAmount, tuning.CollectionLevelIncreases[0], currentTime, grantContext);
        }
    }

    public void Init(Player player, DateTime currentTime)
    {
    }

    /// <summary>Gives the bots other tiles.</summary>
    public void RefreshBotTiles(Player player, DateTime currentTime)
    {
    }
}
