/*
 * Puts the prize wheels, the scratch card and the shop's wheel into states that depend on payment,
 * waiting times or experiments. A scene first changes what the dialog depends on, such as an
 * experiment, the advert network or the player's timestamps, then opens it and plays touches
 * against it. Pay is the shared path through a video advert, and scenes such as Won build on
 * others by waiting longer. These changes go to shared objects like GameState.Player, so their
 * order relative to opening the dialog matters.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The prize wheels and the scratch card, in all their states.</summary>
public static class PrizeWheelScenes
{
    public static void Wheel() => SampleGame.OverLobby(() => PrizeWheelDialog.Display(isShopPrizeWheel: true));

    /// <summary>With the prizes that the services select.</summary>
    public static void ServedWheel()
    {
        Try(ExperimentNames.ImprovePrizeWheel, 1);
        Wheel();
    }

    public static async Task Spinning()
    {
        Wheel();
        await Pay();
        await Touch.Wait(2);
    }

    /// <summary>The wheel has stopped, and the prize can be claimed.</summary>
    public static async Task Won()
    {
        Wheel();
        await Pay();
        // Counted from the end of Pay, which has itself waited 0.6 seconds after the reward was
        // taken. Spinning stops after 2 seconds on the same path, and Celebrated adds 2 more to
        // this one.
        await Touch.Wait(5.7);
    }

    public static async Task Celebrated()
    {
        await Won();
        await Touch.Wait(2);
    }

    public static async Task NoVideo()
    {
        Wheel();
        // Without buyers there is no video to show, so the click on the button below leads to the
        // refusal and not to a spin. It only has to be set before that click.
        DesktopAdNetwork.Current.HasBuyers = false;
        await Touch.Wait(1);
        await Touch.Click("SpinButton");
        await Touch.Wait(1);
    }

    public static void GoldenWheel() => SampleGame.OverLobby(() =>
    {
        var parameters = PrizeWheelDialogParams.Deluxe;
        parameters.PrizeWheelEtid = KnownETs.FeaturePrizeWheel;
        parameters.ShouldShowAbandonWarning = true;
        parameters.Open().WrapErrors();
    });

    /// <summary>Asks for confirmation before the player leaves the golden wheel without a spin.</summary>
    public static async Task LeavingTheGoldenWheel()
    {
        GoldenWheel();
        await Touch.Wait(1);
        await Touch.Click("CloseButton");
    }

    public static void AfterAWonMatch() => SampleGame.OverLobby(() => GameFinishedPrizeWheelDialog.DisplayGameFinished());

    public static void ForMoney() => SampleGame.OverLobby(() => IapPrizeWheelDialog.DisplayIap());

    public static void ForMoreMoney()
    {
        GameState.Player.LifetimeSpendCents = 500;
        ForMoney();
    }

    /// <summary>The store can't be reached.</summary>
    public static async Task ForMoneyOffline()
    {
        ServiceLocator.IapManager = new EditorIAPManager();
        ForMoney();
        await Touch.Wait(1);
        await Touch.Click("SpinButton");
        await Touch.Wait(3);
    }

    public static void FreeSpin() => SampleGame.OverLobby(() =>
    {
        // Chosen inside the callback, just before the dialog opens, so that the dialog finds the
        // variant.
        Try(ExperimentNames.RouletteV2, 1);
        PrizeWheelDialog.Display(isShopPrizeWheel: false).WrapErrors();
    });

    public static async Task HeldPrize()
    {
        FreeSpin();
        await Touch.Wait(1);
        await Touch.Click("FreeSpinButton");
        // No call to Pay here: this spin is free, so the wait only has to cover the wheel and the
        // prize that follows.
        await Touch.Wait(8);
    }

    public static async Task HeldPrizeWithoutVideos()
    {
        DesktopAdNetwork.Current.HasBuyers = false;
        await HeldPrize();
    }

    public static async Task PacksOfTheAlbum()
    {
        await AlbumScenes.AlbumHalf();
        await Touch.Wait(1);
        await Touch.Click("FreePacksButton");
        await Touch.Wait(1);
    }

    public static async Task RestingPacksOfTheAlbum()
    {
        await AlbumScenes.AlbumHalf();
        var albums = ServiceLocator.AlbumEventManager;
        // Puts the next spin 83 minutes ahead, so the wheel is still resting when its button is
        // clicked. The album has to be active already, or there is no event whose state could be
        // changed. FromDateTime accepts only UTC times, which GameTime.Now must therefore provide.
        albums.GetAlbumEventState(albums.GetActiveAlbumEvent()!.EventEtid).NextAlbumPackWheelSpinAvailableTime = Timestamp.FromDateTime(GameTime.Now.AddMinutes(83));
        await Touch.Wait(1);
        await Touch.Click("FreePacksButton");
        await Touch.Wait(1);
    }

    public static void InTheShop()
    {
        Try(ExperimentNames.RouletteInShop, 2);
        ShopScenes.Shop();
    }

    public static void RestingInTheShop()
    {
        // Set before the shop opens: the last video was three hours ago.
        GameState.Player.LastShopRouletteRv = Timestamp.FromDateTime(GameTime.Now.AddHours(-3));
        InTheShop();
    }

    public static async Task InTheShopDuringAnAlbum()
    {
        await AlbumScenes.AlbumHalf();
        // The album scene has to come first; the shop is then opened directly on top of it, not
        // through ShopScenes.
        Try(ExperimentNames.RouletteInShop, 2);
        ShopDialog.Display(ShoppingContext.Default, "gallery").WrapErrors();
        await Touch.Wait(1);
    }

    public static void ScratchCard() => SampleGame.OverLobby(() => ScratchCardDialog.Display(KnownETs.FeatureScratchCard));

    public static async Task ScratchCardHalfRubbed()
    {
        ScratchCard();
        await Pay("ClaimButton");
        await Touch.Drag("Cover", 330, 290);
        await Touch.Drag("Cover", -300, -160);
    }

    public static async Task ScratchCardWon()
    {
        ScratchCard();
        await Pay("ClaimButton");
        // Rubs along 24 rays, one every 15 degrees, so that the whole cover is reached.
        for (int angle = 0; angle < 360; angle += 15)
        {
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            // Lengthens the rays so that they end on a square and not on a circle, which would
            // leave the corners covered. At 0 degrees the length is 400; at 45 degrees it is 400 /
            // 0.707, about 566, which ends at (400, 400).
            float toEdge = 400 / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            await Touch.Drag("Cover", cos * toEdge, sin * toEdge, seconds: 0.1f);
        }
    }

    /// <summary>Watches the video to the end.</summary>
    private static async Task Pay(string button = "SpinButton")
    {
        await Touch.Wait(1);
        await Touch.Click(button);
        // Lasts 1.5 seconds longer than the video, because the reward can only be taken once it
        // has ended.
        await Touch.Wait(VideoAdvertDialog.Seconds + 1.5f);
        await Touch.Click("RewardButton");
        await Touch.Wait(0.6f);
    }

    /// <summary>
    /// Sends the experiment's variant in the form of a received configuration, with the number as
    /// text. The player's experiments must already exist.
    /// </summary>
    private static void Try(string experiment, int variant) =>
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [experiment] = $"{variant}" });
}
