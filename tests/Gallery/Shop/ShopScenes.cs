/*
 * Opens the shop, and the dialogs for codes and tickets, above the sample lobby or through the
 * lobby's own tab. Scenes that need a special situation change the player's state first and then
 * open the dialog. Those that scroll or type wait a moment after opening, then look up the dialog
 * among the scene's roots and work on it directly.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class ShopScenes
{
    public static void Shop() => SampleGame.OverLobby(() => ShopDialog.Display(ShoppingContext.Default, "gallery"));

    public static void ShopOfGems() => SampleGame.OverLobby(() => ShopDialog.Display(ShoppingContext.Coins, "gallery"));

    public static async Task Bundles()
    {
        // Shop doesn't wait for the dialog, so the pause has to, or First would find nothing and
        // throw.
        Shop();
        await Touch.Wait(1);
        EngineApp.Current.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<ShopDialog>()).First().ScrollTo("bundles");
    }

    /// <summary>The video was watched a few hours ago, and the player has too few gems.</summary>
    public static void ClosedChests()
    {
        SampleGame.OverLobby(() =>
        {
            // Three hours before the game's time. The new object replaces the whole cosmetics
            // state, not only this time.
            GameState.Player.CosmeticsState = new() { LastShopChestRv = Timestamp.FromDateTime(GameTime.Now.AddHours(-3)) };
            // Grants the negative balance: a player with 300 gems gets -300 and is left with 0.
            GameState.Player.GrantResource(KnownETs.Gems, -GameState.Player.GetGems(GameTime.Now), GameTime.Now, new GrantContext(GrantContextType.Shop));
            ShopDialog.Display(ShoppingContext.Default, "gallery").WrapErrors();
        });
    }

    public static async Task Tab()
    {
        SampleGame.OpenLobby();
        await Touch.Click("ShopTabButton");
    }

    /// <summary>With offers that end soon.</summary>
    public static async Task ShopWithOffers()
    {
        // Awaited first, so that the deals are set up by the time the shop opens.
        await LobbyScenes.Deals();
        ShopDialog.Display(ShoppingContext.Default, "gallery").WrapErrors();
    }

    public static async Task PowerUpsAndPremium()
    {
        Shop();
        await Touch.Wait(1);
        EngineApp.Current.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<ShopDialog>()).First().ScrollTo(ShopManager.ShopTabPowerups);
    }

    public static async Task UsedCode()
    {
        // The gallery has no service for codes. A code that has already been used is rejected without one.
        GameState.Player.AppliedPromotionCodes.Add("FREEGEMS");
        SampleGame.OverLobby(() => PromotionCodeEntryDialog.Display());
        await Touch.Wait(0.5);
        await Touch.Type("freegems");
        // The typed code isn't submitted. The error is put into the label directly, so what
        // appears doesn't depend on the entry above.
        EngineApp.Current.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<PromotionCodeEntryDialog>()).First()
            .UpdateErrorLabel(PromoErrorCodes.UserAlreadyClaimedPromoCode);
    }

    public static void Tickets() => SampleGame.OverLobby(() => TicketPurchaseDialog.Display());
}
