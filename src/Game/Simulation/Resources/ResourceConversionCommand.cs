/*
 * Buys a resource by asking the player for an offer at the current price and then executing it.
 * The command carries no price, so the cost is worked out when it runs, including running
 * discounts. Each refusal returns an error before anything is spent.
 */
namespace Studio.Game;

/// <summary>Buys an amount of a resource with another one, at the price defined in the content.</summary>
public sealed partial class ResourceConversionCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ResourceConversionCommand>();

    public static PlayerCommand Create(int currencyDesiredEtid, int currencyDesiredAmount, string source, int currencyToUseEtid) => new()
    {
        ConvertResource = new()
        {
            CurrencyDesiredEtid = currencyDesiredEtid,
            CurrencyDesiredAmount = currencyDesiredAmount,
            Source = source,
            CurrencyToUseEtid = currencyToUseEtid,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing resource conversion command buying {CurrencyDesiredEtid} x {CurrencyToUseEtid} ");
        // Checked here because the price calculation rejects negative amounts but lets 0 through.
        if (CurrencyDesiredAmount < 1)
        {
            return PlayerCommandResult.Error("Can't convert to non positive number");
        }

        // The order matters: the null case must come first, and the last case accepts whatever is
        // left.
        switch (player.GetResourceOffer(CurrencyDesiredEtid, CurrencyDesiredAmount, now, CurrencyToUseEtid))
        {
            case null:
                return PlayerCommandResult.Error($"Couldn't convert resource {CurrencyDesiredEtid} {CurrencyDesiredAmount}");
            case { Completeable: false }:
                return PlayerCommandResult.Error($"Couldn't afford resource {CurrencyDesiredEtid} {CurrencyDesiredAmount}");
            // Refuses a price of 0 or less, so a purchase can't be free or pay the player.
            case { CurrencyToPayAmount: < 1 and var price }:
                return PlayerCommandResult.Error($"Bad currency conversion amount returned {price} x {CurrencyToUseEtid}");
            case var offer:
                offer.ExecuteOffer(player, now, Source);
                // Raised after the offer has been executed, with the price from that same offer.
                ResourceConvertedModelEvent.Raise(
                    player,
                    CurrencyDesiredEtid.ToString(),
                    CurrencyDesiredAmount,
                    CurrencyToUseEtid.ToString(),
                    offer.CurrencyToPayAmount);
                return PlayerCommandResult.OK();
        }
    }
}
