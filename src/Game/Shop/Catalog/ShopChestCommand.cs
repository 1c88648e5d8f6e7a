/*
 * Covers three cases: a roulette spin only records its time, a chest with IsRv records its time
 * and costs no gems, and the other chest is paid for in gems. IsRoulette is checked first, so IsRv
 * has no effect on a spin. Both chests end in ProcessGrants, with the same context as the payment.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Opens one of the shop's chests, or records a spin of the shop's prize wheel.</summary>
public sealed partial class ShopChestCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(bool isRv, bool isRoulette) => new() { ShopChest = new() { IsRv = isRv, IsRoulette = isRoulette } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (IsRoulette)
        {
            player.LastShopRouletteRv = Timestamp.FromDateTime(now);
            return PlayerCommandResult.OK();
        }

        var chests = ET.Get(KnownETs.FeatureTurnsProgressChest)!.Components.TurnProgressChest;
        var context = new GrantContext(GrantContextType.ShopChest, new() { [StatsProp.additional_source] = "shop_chest" });
        if (IsRv)
        {
            (player.CosmeticsState ??= new()).LastShopChestRv = Timestamp.FromDateTime(now);
        }
        else if (player.GetGems(now) < chests.ShopPaidChest.ShopCost)
        {
            return PlayerCommandResult.Error("cant afford");
        }
        else
        {
            // Paying is a grant of a negative amount: a cost of 50 grants -50 gems. The check
            // above lets a balance equal to the cost pass.
            player.GrantResource(KnownETs.Gems, -chests.ShopPaidChest.ShopCost, now, context);
        }

        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants((IsRv ? chests.ShopRvChest : chests.ShopPaidChest).Grants, player, now, context).AllGrants);
    }
}
