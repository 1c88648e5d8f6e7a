/*
 * Opens the shop, its lobby tab and the dialogs for codes, tickets and the piggy bank with the
 * sample game's state as it is.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class ShopScenes
{
    public static void Shop() => SampleGame.OverLobby(() => ShopDialog.Display(ShoppingContext.Default, "gallery"));

    public static void ShopOfGems() => SampleGame.OverLobby(() => ShopDialog.Display(ShoppingContext.Coins, "gallery"));

    public static async Task Tab()
    {
        SampleGame.OpenLobby();
        await Touch.Click("ShopTabButton");
    }

    public static async Task WrongCode()
    {
        SampleGame.OverLobby(() => PromotionCodeEntryDialog.Display());
        // The dialog's opening isn't awaited, so this pause lets its text field appear before the
        // typing.
        await Touch.Wait(0.5);
        await Touch.Type("freegems");
        await Touch.Click("SubmitButton");
    }

    public static void Tickets() => SampleGame.OverLobby(() => TicketPurchaseDialog.Display());

    public static void PiggyBank() => SampleGame.OverLobby(PiggyBankPurchaseDialog.Display);
}
