/*
 * Shows adverts, the banner and the dialogs that offer rewards or Premium around them, each in one
 * prepared state. Most dialogs open over the lobby through SampleGame.OverLobby. ShowAdvert also
 * waits for the dialog and then chooses the advert in it, and ShowBanner creates the banner on top
 * of a scene that is already open. Experiments, ladder progress and the supply of adverts are set
 * before the dialog that depends on them.
 */
using System.Globalization;
using Studio.Game;

namespace Studio.Gallery;

public static class VideoScenes
{
    public static void Video() => SampleGame.OverLobby(() => VideoAdvertDialog.Display());

    /// <summary>An interstitial, which is shown between matches.</summary>
    public static Task Interstitial() => ShowAdvert(AdFormat.Interstitial, "words");

    public static Task CardsAdvert() => ShowAdvert(AdFormat.Interstitial, "cards");

    public static Task TempleAdvert() => ShowAdvert(AdFormat.Rewarded, "temple");

    /// <summary>The banner below the lobby must not cover anything.</summary>
    public static async Task BannerAtHome()
    {
        GameState.HasVerifiedSubscriptionStatus = true;
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 20;
        SampleGame.OpenLobby();
        // The gallery's app may have only just started, so the banner's minimum age of the app is
        // lowered to 0 before ShowBanner.
        GameState.Player.AdBarTuning!.MinSecondsSinceAppStart = 0;
        await ShowBanner();
    }

    /// <summary>The banner reduces the height of an album page.</summary>
    public static async Task BannerBelowAlbum()
    {
        GameState.HasVerifiedSubscriptionStatus = true;
        await AlbumScenes.AlbumPage();
        GameState.Player.AdBarTuning!.MinSecondsSinceAppStart = 0;
        await ShowBanner();
    }

    /// <summary>The banner reduces the height of the table.</summary>
    public static async Task BannerAtTable()
    {
        GameState.HasVerifiedSubscriptionStatus = true;
        await MatchScenes.WithChest();
        // Set after the table has opened, because the statistics must exist by then and the scene
        // could otherwise replace the number.
        GameState.Player.PlayerStats!.GamesPlayed = 20;
        GameState.Player.AdBarTuning!.MinSecondsSinceAppStart = 0;
        await ShowBanner();
    }

    private static async Task ShowAdvert(AdFormat format, string mode)
    {
        SampleGame.OverLobby(() => VideoAdvertDialog.Display(format));
        VideoAdvertDialog? dialog;
        // OverLobby returns before the dialog exists, so the scene tree is searched every tenth of
        // a second until it does.
        while ((dialog = SceneBindings.Instance!.UI.Root.GetComponentInChildren<VideoAdvertDialog>()) is null)
        {
            await Touch.Wait(0.1);
        }

        // Set once the dialog is there, so it replaces whichever advert the dialog began with.
        dialog.Advert.State = mode;
    }

    private static async Task ShowBanner()
    {
        await MainAdBanner.Create();
        // Gives the banner time to load and appear; Settle then brings it to rest, so that the
        // picture doesn't depend on its movement.
        await Touch.Wait(2);
        MainAdBanner.Instance!.Settle();
    }

    public static void Ladder() => SampleGame.OverLobby(() => AdLadderDialog.Display(KnownETs.FeatureW2ELadder).WrapErrors());

    /// <summary>The free step and one video have been claimed.</summary>
    public static void LadderBegun()
    {
        // Tiers count from 0, so after the free step and one video the next is 2. The start lies
        // three hours back and has to be UTC, or FromDateTime throws.
        GameState.Player.AdLadders[KnownETs.FeatureW2ELadder] = new() { BeginClaimTime = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddHours(-3)), CurrentTier = 2 };
        Ladder();
    }

    /// <summary>No video is currently available.</summary>
    public static void LadderWithoutVideo()
    {
        // Has to be set before the ladder opens, so that its next step finds no video.
        DesktopAdNetwork.Current.HasBuyers = false;
        LadderBegun();
    }

    /// <summary>The reward of the balloon above the table.</summary>
    public static void Balloon() => SampleGame.OverLobby(() => W2EPromptDialog.Display(ET.Get(KnownETs.FeatureW2EPrompt)!.Components.W2EPrompt.Grant).WrapErrors());

    public static async Task BalloonOverTheTable()
    {
        var table = await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        // The two empty callbacks mean that nothing follows from touching or losing the balloon.
        // The wait lets it float into view.
        await W2EPromptBalloon.Spawn(table.SceneObject, () => { }, () => { });
        await Touch.Wait(4.5);
    }

    public static void Notice() => SampleGame.OverLobby(() => AdInterruptDialog.Display().WrapErrors());

    /// <summary>The variant that most players see.</summary>
    public static void NoticeWithPremium() => SampleGame.OverLobby(() =>
    {
        // Chosen right before the dialog is displayed, which is the only difference from Notice.
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { ["itt_interrupt"] = "2" });
        AdInterruptDialog.Display().WrapErrors();
    });

    /// <summary>The player can choose between an advert and Premium.</summary>
    public static void OrPremium() =>
        SampleGame.OverLobby(() => VipAdInterstitialDialog.Display().WrapErrors());

    public static void BeforeTrackingIsAsked() => SampleGame.OverLobby(() => ATTSoftPromptDialog.Display().WrapErrors());

    /// <summary>
    /// This scene and the next differ only in the variant of the prompt behind the question.
    /// </summary>
    public static void BehindTheQuestionForTracking() => AskForTracking(variant: 1);

    public static void BehindTheQuestionForTrackingToo() => AskForTracking(variant: 2);

    public static void OfferByVideo() => SampleGame.OverLobby(() => ForcedOfferDialogBase.Display(new() { RvGemsReward = 10, AssetPath = "UI/Offers/ForcedOfferDialogRV" }).WrapErrors());

    public static void Reminders() => SampleGame.OverLobby(() => PushNotificationPromptDialog.Display().WrapErrors());

    /// <summary>Leaves the device's question about tracking open.</summary>
    private static void AskForTracking(int variant) => SampleGame.OverLobby(() =>
    {
        ((DesktopAttribution)GameApp.Current.Attribution).TrackingAnswer = static () => new TaskCompletionSource<bool>().Task;
        // Nothing ever completes the task assigned above, so the question stays unanswered while
        // the prompt is shown. Variants are passed as text, so 1 becomes "1" whatever the language
        // of the computer.
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.IdfaBackgroundPrompt] = variant.ToString(CultureInfo.InvariantCulture) });
        ATTBackgroundPromptDialog.Display("gallery").WrapErrors();
    });
}
