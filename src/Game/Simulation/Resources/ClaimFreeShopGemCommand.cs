/*
 * Gives the player a random number of free gems, unless the last claim is too recent. The claim
 * time is stored on the player, so each successful claim starts the next cooldown.
 */
namespace Studio.Game;

/// <summary>Grants the free gems in the shop. The amount varies slightly, and there is a cooldown.</summary>
public sealed partial class ClaimFreeShopGemCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ClaimFreeShopGemCommand>();

    public static PlayerCommand Create() => new() { ClaimFreeShopGem = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClaimFreeShopGem command.");
        // Before the first claim the left side is null and the comparison is false, so the claim
        // goes through. A claim at the exact end of the cooldown is accepted too.
        if (player.FreeShopGemLastTime?.ToDateTime().AddSeconds(player.Tuning.FreeShopGemCooldownSeconds) > now)
        {
            return PlayerCommandResult.Error("free shop gem still on cooldown");
        }

        var range = player.Tuning.FreeShopGemAmount;
        // Rolled once, so that the wallet and the reported result use the same number.
        int amount = player.Random.RollInclusive(range.Min, range.Max);
        player.GrantResource(KnownETs.Gems, amount, now, new GrantContext(GrantContextType.FreeGemShop));
        player.FreeShopGemLastTime = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(now);
        var result = PlayerCommandResult.OK();
        result.GenericGrantsCommandResult = new()
        {
            Grants = { Grant.OfResource(KnownETs.Gems, amount) },
        };
        return result;
    }
}
