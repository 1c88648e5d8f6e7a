/*
 * Run charges the price of a gem offer and then grants its contents; offers of other types go
 * straight to the grants. Charge and grants share one context and time.
 */
namespace Studio.Game;

/// <summary>Buys or claims an offer that is shown with a match against a hard bot.</summary>
public sealed partial class ClaimHardBotOfferCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(HardBotOffer offer) => new() { ClaimHardBotOffer = new() { Offer = offer } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var context = new GrantContext(GrantContextType.HardBotOffer);
        if (Offer.OfferType == HardBotOfferType.Gems)
        {
            // Checked before anything is deducted or granted. A balance equal to the price is
            // enough.
            if (player.GetGems(now) < Offer.GemPrice)
            {
                return PlayerCommandResult.Error("cant afford offer gem price");
            }

            player.GrantResource(KnownETs.Gems, -Offer.GemPrice, now, context);
        }

        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(Offer.Grants, player, now, context).AllGrants);
    }
}
