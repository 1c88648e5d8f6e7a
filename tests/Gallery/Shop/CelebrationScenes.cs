/*
 * Shows celebrations of received rewards over the lobby. All scenes but Chest pass their grants
 * through OverLobby to the shop's celebration. GemsFlyHome and Chest go on to click the curtain,
 * and return tasks so that their caller can wait for these touches.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class CelebrationScenes
{
    public static void Gems() => OverLobby(Get(KnownETs.Gems, 1200));

    public static void Bundle() => OverLobby(
        Get(KnownETs.ResourceUndoPowerUp, 10), Get(KnownETs.Gems, 500), Get(KnownETs.ResourceSwap, 5),
        new Grant { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = 3 * 24 * 60 });

    /// <summary>
    /// Eight grants of two alternating kinds, with the amounts 1, 1001, 2001 and so on up to 7001.
    /// </summary>
    public static void ManyThings() => OverLobby(
        [.. Enumerable.Range(0, 8).Select(i => Get(i % 2 == 0 ? KnownETs.ResourceUndoPowerUp : KnownETs.ResourceSwap, 1000 * i + 1))]);

    /// <summary>The purse includes the gems once they have landed.</summary>
    public static async Task GemsFlyHome()
    {
        Gems();
        await Touch.Wait(1.5f);
        await Touch.Click("Curtain");
    }

    public static async Task Chest()
    {
        SampleGame.OpenLobby();
        // The display isn't awaited, so the scene can go on to click while the overlay is open.
        ChestOverlayDialog.Display("gold", [Get(KnownETs.Gems, 25), Get(KnownETs.ResourceUndoPowerUp, 3), Get(KnownETs.ResourceSwap, 5)], systemDialog: false).WrapErrors();
        await Touch.Wait(1);
        await Touch.Click("Curtain");
    }

    private static void OverLobby(params Grant[] grants)
    {
        SampleGame.OpenLobby();
        ShopDialog.CelebrateGrants(grants);
    }

    private static Grant Get(int resource, int amount) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = resource, GrantAmount = amount };
}
