using System.Numerics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The cards of the day, and the free gift with its steps.</summary>
public static class DailyBonusScenes
{
    /// <summary>A new hand.</summary>
    public static void Cards() => Open(() => DailyBonusRandomCardsDialog.Display(KnownETs.DailyBonusCards, fromFtue: false).WrapErrors());

    /// <summary>Cards in the middle of a turn.</summary>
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

    /// <summary>The first card is turned, and another one is offered.</summary>
    public static async Task CardTurned()
    {
        Cards();
        await Touch.Wait(1);
        await Touch.Click("Cards");
        await Touch.Wait(3);
    }

    /// <summary>The others fly together.</summary>
    public static async Task CardsShuffling()
    {
        await CardTurned();
        GameState.Player.GratisAccount = true;
        await Touch.Click("OneMoreButton");
        await Touch.Wait(0.8);
        await Touch.Click("SkipButton");
        await Touch.Wait(0.75);
    }

    /// <summary>Both cards are turned; the next hand comes in the morning.</summary>
    public static async Task NoCardsLeft()
    {
        await UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusCards).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 1).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 3).Enqueue();
        Cards();
    }

    public static void Gifts() => Open(() => DailyBonusRvLadderDialog.Display(KnownETs.DailyBonusRvLadder).WrapErrors());

    /// <summary>The free gift comes later; two steps are done.</summary>
    public static async Task SomeGifts()
    {
        await Claim(-1, 0, 1);
        Gifts();
    }

    /// <summary>Nothing is left for today.</summary>
    public static async Task NoGiftsLeft()
    {
        await Claim(-1, 0, 1, 2, 3, 4);
        Gifts();
    }

    /// <summary>There is no video for the next step.</summary>
    public static async Task GiftWithoutVideo()
    {
        DesktopAdNetwork.Current.HasBuyers = false;
        Gifts();
        await Touch.Wait(1);
        await Touch.Click("PlayButton");
    }

    /// <summary>Both stand among the other features at home.</summary>
    public static void AtHome()
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 20 };
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
    }

    /// <summary>The cards are turned, and the next gift comes later.</summary>
    public static async Task AtHomeLater()
    {
        await UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusCards).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 1).Enqueue();
        await ClaimDailyBonusCommand.Create(KnownETs.DailyBonusCards, null, 3).Enqueue();
        await Claim(-1, 0);
        AtHome();
    }

    /// <summary>All that is free, on one page.</summary>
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
