/*
 * Queues an event with the ids and amounts of both currencies. Its subject is the currency gained,
 * so whoever wants to hear about the one spent has to subscribe by type and compare
 * CurrencyToUseEtid.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when one resource was bought with another.</summary>
public sealed partial class ResourceConvertedModelEvent : ISubjectModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.CurrencyConverted;

    public static void Raise(Player player, string currencyDesiredEtid, int amount, string currencyToUseEtid, int currencyToUseAmount) =>
        player.RaiseEvent(new ModelEvent
        {
            Subject = currencyDesiredEtid,
            CurrencyConverted = new()
            {
                CurrencyDesiredEtid = currencyDesiredEtid,
                CurrencyDesiredAmount = amount,
                CurrencyToUseEtid = currencyToUseEtid,
                CurrencyToUseAmount = currencyToUseAmount,
            },
        });
}
