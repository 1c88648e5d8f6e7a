/*
 * Checks that the level is still uncollected in the player's state and known to
 * CollectionLevelManager, and only then removes it and processes its grant. A failed check
 * therefore changes nothing, and a second claim fails at the first check.
 */
namespace Studio.Game;

/// <summary>Claims the reward of a collection level, once. New tile sets are unlocked by the level itself.</summary>
public sealed partial class ClaimCollectionLevelCommand : ISimpleCommand
{
    public static PlayerCommand Create(int collectionLevel) => new() { ClaimCollectionLevel = new() { CollectionLevel = collectionLevel } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!player.CollectionLevelThresholdsUncollected.ContainsKey(CollectionLevel))
        {
            return PlayerCommandResult.Error("failed collection level reward in state");
        }

        if (!ServiceLocator.CollectionLevelManager.CollectionLevelUnlocksByLevel.TryGetValue(CollectionLevel, out var reward))
        {
            return PlayerCommandResult.Error("failed collection level reward in data");
        }

        player.CollectionLevelThresholdsUncollected.Remove(CollectionLevel);
        // For a level that opens a tile set, the claim only removes the entry and returns no
        // grants.
        return reward.TileSetUnlockEtid >= 1
            ? PlayerCommandResult.OK()
            : PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants([reward.Grant], player, now, new GrantContext(GrantContextType.CollectionLevelIncrease)).AllGrants);
    }
}
