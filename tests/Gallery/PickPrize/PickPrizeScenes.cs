/*
 * Puts the player into a chosen state of the game and opens the view, dialog or lobby card that
 * displays it. Make replaces the player's run, Play opens the game on it, and Rest turns it into a
 * finished run with a cooldown before it opens the landing dialog. State and odds are set before
 * the screen that reads them is created. The longer scenes build on shorter ones, then click and
 * wait until the wanted moment of the animation.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>All states of pick-a-prize and its announcements, from the first pick to the last jackpot.</summary>
public static class PickPrizeScenes
{
    public static void FirstPick() => Play(0);

    public static async Task Flying()
    {
        Play(2, lastLost: 2);
        await Touch.Click("ButtonTemplate");
        await Touch.Wait(0.9);
    }

    public static async Task Won()
    {
        Play(2, lastLost: 2);
        await Touch.Click("ButtonTemplate");
        await Touch.Wait(3.5);
    }

    public static void LaterStage() => Play(6);

    public static void Jackpot() => Play(4);

    public static void LastJackpot() => Play(9);

    /// <summary>The player wins dice that can't be obtained elsewhere.</summary>
    public static async Task DiceWon()
    {
        // Stages count from 0, so this is the stage that Play(9) opens. The odds are set before
        // the pick to make its result certain.
        var last = ServiceLocator.PickPrize.Component.Stages[9];
        (last.TileChance, last.MaxLoseChance) = (100, 0);
        Play(9);
        await Touch.Click("ButtonTemplate");
        await Touch.Wait(1.6);
    }

    public static async Task DicePaid()
    {
        await DiceWon();
        await Touch.Wait(6);
    }

    /// <summary>The player picks the asteroid.</summary>
    public static async Task Hit()
    {
        SureLoss();
        Play(7);
        await Touch.Click("ButtonTemplate");
        await Touch.Wait(1);
    }

    public static async Task Lost()
    {
        await Hit();
        // Together with the wait in Hit, this is three seconds after the pick.
        await Touch.Wait(2);
    }

    public static async Task Stopping()
    {
        Play(6);
        // The banner advert disappears first.
        await Touch.Wait(0.3);
        await Touch.Click("CollectButton");
        await Touch.Wait(1);
    }

    public static async Task Paid()
    {
        await Stopping();
        await Touch.Click("TakeButton");
        await Touch.Wait(2);
    }

    public static async Task WholePot()
    {
        Play(6);
        await Touch.Click("PotButton");
        await Touch.Wait(1);
    }

    public static void HowToPlay() => SampleGame.OverLobby(() => PickPrizeTutorialDialog.Display().WrapErrors());

    public static void FirstGreeting() => SampleGame.OverLobby(() => PickPrizeLandingDialog.Display().WrapErrors());

    public static void Greeting() => SampleGame.OverLobby(() =>
    {
        // The run's id is one above the number in the flag, whereas FirstGreeting sets neither of
        // them.
        Make(0).Id = 5;
        GameState.Player.Flags["PickPrizeLandingDialog_flag"] = 4;
        PickPrizeLandingDialog.Display().WrapErrors();
    });

    public static void Resting() => Rest(1);

    /// <summary>The video has been watched, and there are tickets left.</summary>
    public static void RestingAgain() => Rest(2);

    public static async Task NoVideo()
    {
        // Has to be set before the click on the video, which then finds no advert to show.
        DesktopAdNetwork.Current.HasBuyers = false;
        Rest(1);
        await Touch.Wait(1);
        await Touch.Click("Video");
        await Touch.Wait(1);
    }

    public static async Task NoTickets()
    {
        // Two completed runs bring up the offer for tickets, where one run brings up the video.
        Rest(2);
        await Touch.Wait(1);
        await Touch.Click("Tickets");
        await Touch.Wait(1);
    }

    public static void Announced() => SampleGame.OverLobby(() => PickPrizeNewFeatureDialog.Display().WrapErrors());

    public static void Reminded() => SampleGame.OverLobby(() => PickPrizeReminderDialog.Display().WrapErrors());

    public static void Card() => ShowCard();

    public static void CardWhileResting()
    {
        // The cooldown must be in the player's state before the card is set up.
        End(Make(5), 1);
        ShowCard();
    }

    private static void ShowCard()
    {
        var card = EngineApp.Current.Layouts.Create<PickPrizeCarouselView>("UI/PickPrize/LobbyCard", ServiceLocator.UI.SceneCanvas);
        card.Setup(new CarouselScrollerItemData());
    }

    private static void Rest(int runs) => SampleGame.OverLobby(() =>
    {
        End(Make(5), runs);
        PickPrizeLandingDialog.Display().WrapErrors();
    });

    private static void End(PickPrizeState run, int runs)
    {
        run.Cooldown = true;
        run.CompletedCount = runs;
        // The cooldown ends in 14 hours and 17 minutes. FromDateTime throws unless the time is in
        // UTC.
        run.CooldownTimestamp = Timestamp.FromDateTime(GameTime.Now.AddMinutes(857));
    }

    private static void SureLoss()
    {
        foreach (var stage in ServiceLocator.PickPrize.Component.Stages)
        {
            // With both limits at 100 there is no range left, so the pick loses at whichever stage
            // is played.
            stage.MinLoseChance = stage.MaxLoseChance = 100;
        }
    }

    /// <summary>
    /// Opens the game at a stage counted from 0. The tutorial is flagged as seen before the view is
    /// created, and the view gets Init, OnShowing and OnShown in this order, as no navigation does
    /// it here.
    /// </summary>
    private static void Play(int stage, int lastLost = 0)
    {
        Make(stage).LastLostStage = lastLost;
        GameState.Player.Flags["has_seen_pick_prize_tutorial"] = 1;
        var view = EngineApp.Current.Layouts.Create<PickPrizeView>("UI/PickPrize/PickPrizeView", ServiceLocator.UI.SceneCanvas);
        view.Init(null!, MainScene.PickPrizeViewId);
        view.OnShowing(back: false);
        view.OnShown(back: false);
    }

    /// <summary>
    /// Overwrites any earlier run and adds one reward for each stage already passed, so stage 0 has
    /// none. Stage 6 gets 5 XP, 10 XP, 15 gems, 20 XP, one undo power-up and 30 gems.
    /// </summary>
    private static PickPrizeState Make(int stage)
    {
        var run = GameState.Player.PickPrizeStates[KnownETs.FeaturePickPrize] = new() { Id = 1, Stage = stage };
        for (int i = 0; i < stage; i++)
        {
            run.Rewards.Add(new Grant
            {
                GrantType = GrantType.ResourceGrant,
                GrantSubjectId = i % 3 == 2 ? KnownETs.Gems : i == 4 ? KnownETs.ResourceUndoPowerUp : KnownETs.Xp,
                GrantAmount = i == 4 ? 1 : 5 * (i + 1),
            });
        }

        return run;
    }
}
