/*
 * Shows the store's payment sheet and its list of subscriptions over the lobby. Show looks up the
 * price for en-US and gives the sheet a callback that returns the answer chosen by the scene. Paid
 * and Declined click the same button and wait equally long, so only that answer makes them differ.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The store's own purchase sheets.</summary>
public static class StoreScenes
{
    private static readonly StoreProduct _pack = new("gems", "Sack of Gems", "icons/gem", 499);

    public static void Buy() => SampleGame.OverLobby(() => Show(_pack, StoreAnswer.Pays));

    public static void Subscribe() =>
        SampleGame.OverLobby(() => Show(new("vip", "Zomper VIP for a month", "icons/crown", 799, 30, 3), StoreAnswer.Pays));

    public static async Task Paid()
    {
        Buy();
        await Touch.Click("StorePayButton");
        await Touch.Wait(1.2);
    }

    public static async Task Declined()
    {
        SampleGame.OverLobby(() => Show(_pack, StoreAnswer.Declines));
        await Touch.Click("StorePayButton");
        await Touch.Wait(1.2);
    }

    /// <summary>
    /// The times are relative to the app's clock, so the list looks alike on any day: 40 days ago,
    /// 10 days ago, and five hours ahead for a subscription ordered just now.
    /// </summary>
    public static void Subscriptions() => SampleGame.OverLobby(() => StoreSubscriptionsSheet.Display(
        [
            new("1", "vip", "1", GameApp.Current.Clock.UtcNow.AddDays(-40), 3, 30),
            new("2", "ads", "1", GameApp.Current.Clock.UtcNow.AddDays(-10), 0, 30, GameApp.Current.Clock.UtcNow),
            new("3", "vip", "1", GameApp.Current.Clock.UtcNow.AddHours(5), 0, 30, OrderedOn: GameApp.Current.Clock.UtcNow),
        ],
        subscription => subscription.ProductId == "vip" ? "Zomper VIP for a month" : "No adverts for 30 days",
        _ => { }).WrapErrors());

    private static void Show(StoreProduct product, StoreAnswer answer) =>
        StoreSheet.Display(product, StorePrices.Get(product, "en-US"), () => answer).WrapErrors();
}
