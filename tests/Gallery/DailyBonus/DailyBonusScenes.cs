using System.Numerics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The daily cards, and the free gift with its steps.</summary>
public static class DailyBonusScenes
{
    /// <summary>A new set of cards.</summary>
    public static void Cards() => Open(() => DailyBonusRandomCardsDialog.Display(KnownETs.DailyBonusCards, fromFtue: false).WrapErrors());

    /// <summary>Cards halfway through their turning animation.</summary>
    public static async Task CardsTurning()
    {
        Cards();
        await Touch.Wait(1);
        var cards = EngineApp.Current.Scene.FindComponent<DailyBonusRandomCardsDialog>()!.Cards;
        for (int i = 0; i < cards.Count; i++)
        {
            cards[i].Body.LocalAngles = new Vector3(0, (i - 2) * 30, 0);
        }
    }

    /// <summary>The first card has been turned, and another one is offered.</summary>
    public static async Task CardTurned()
    {
        Cards();
        await Touch.Wait(1);
        await Touch.Click("Cards");
        await Touch.Wait(3);
    }

    /// <summary>The remaining cards are being shuffled.</summary>
    public static async Task CardsShuffling()
    {
        await CardTurned();
        GameState.Player.GratisAccount = true;
        await Touch.Click("OneMoreButton");
        await Touch.Wait(0.8);
        await Touch.Click("SkipButton");
        await Touch.Wait(0.75);
    }

    /// <summary>Both cards have been turned. The next set is available in the morning.</summary>
    public static async Task NoCardsLeft()
    {
        await UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusCards).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 1).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 3).Enqueue();
        Cards();
    }

    public static void Gifts() => Open(() => DailyBonusRvLadderDialog.Display(KnownETs.DailyBonusRvLadder).WrapErrors());

    /// <summary>The next free gift isn't available yet; two steps are completed.</summary>
    public static async Task SomeGifts()
    {
        await Claim(-1, 0, 1);
        Gifts();
    }

    /// <summary>All of today's gifts have been claimed.</summary>
    public static async Task NoGiftsLeft()
    {
        await Claim(-1, 0, 1, 2, 3, 4);
        Gifts();
    }

    /// <summary>No video is available for the next step.</summary>
    public static async Task GiftWithoutVideo()
    {
        DesktopAdNetwork.Current.HasBuyers = false;
        Gifts();
        await Touch.Wait(1);
        await Touch.Click("PlayButton");
    }

    /// <summary>Both features in the feature bar.</summary>
    public static void AtHome()
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 20 };
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
    }

    /// <summary>The cards have been turned, and the next gift isn't available yet.</summary>
    public static async Task AtHomeLater()
    {
        await UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusCards).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 1).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 3).Enqueue();
        await Claim(-1, 0);
        AtHome();
    }

    /// <summary>All free gifts on one page.</summary>
    public static void Page() => Open(() => GiftsDialog.Display());

    private static void Open(Action open)
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 20 };
        SampleGame.OverLobby(open);
    }

    private static async Task Claim(params int[] gifts)
    {
        await UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusRvLadder).Enqueue();
        foreach (int gift in gifts)
        {
            await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusRvLadder, null, gift).Enqueue();
        }
    }
}
