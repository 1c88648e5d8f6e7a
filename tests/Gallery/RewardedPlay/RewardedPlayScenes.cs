/*
 * Stages the rewarded play screens, each with its own SampleRewards. Open shows a dialog above the
 * lobby, and OpenTab shows the lobby's rewarded tab; both enter the fake service first and create
 * the lobby afterwards. Scenes that go further await one of these and then click. Dialogs are
 * passed as functions because their arguments may depend on data that exists only once the service
 * is connected.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class RewardedPlayScenes
{
    /// <summary>
    /// The balance comes from the service, but the position in the bar is stored in the player, so
    /// it is set separately.
    /// </summary>
    public static Task Bar() => OpenTab(new() { HasBars = true, Pennies = 50 }, player => player.RewardedProgressiveLtvBarSegmentIndex = 2);

    public static Task LastBarFull() => OpenTab(new() { HasBars = true, Pennies = 500 }, player =>
    {
        player.RewardedProgressiveLtvBarIndex = 7;
        player.RewardedOffersCelebrated[208] = true;
    });

    /// <summary>
    /// Without HasBars and HasNoOffers both variants are 0. The ids must match offers in the
    /// service data.
    /// </summary>
    public static Task Offers() => OpenTab(new() { Pennies = 50, Ordered = 150, Completed = [101, 121], Expired = [103] });

    public static Task NoOffers() => OpenTab(new() { HasNoOffers = true, Pennies = 1050 });

    public static async Task GiftCards()
    {
        await OpenTab(new() { HasBars = true, Pennies = 350 });
        await Touch.Click("CashOutButton");
    }

    /// <summary>The balance is too low for any gift card.</summary>
    public static async Task TooLittle()
    {
        // 25 is below the minimum of 100 that SampleRewards sets for gift cards and donations. The
        // 350 in GiftCards is above it.
        await OpenTab(new() { HasBars = true, Pennies = 25 });
        await Touch.Click("CashOutButton");
    }

    /// <summary>
    /// Ends right after the click, while the slow answer is still due.
    /// </summary>
    public static async Task Loading()
    {
        await OpenTab(new() { HasBars = true, Pennies = 50, IsSlow = true });
        await Touch.Click("RefreshButton");
    }

    public static async Task Failed()
    {
        await OpenTab(new() { HasBars = true, Pennies = 50, IsCut = true });
        await Touch.Click("RefreshButton");
        // Gives the refresh time to end, unlike in Loading.
        await Touch.Wait(1);
    }

    /// <summary>
    /// Stays on the lobby's first view, so it enters the service itself and leaves the lobby to
    /// LobbyScenes.
    /// </summary>
    public static async Task Home()
    {
        await new SampleRewards { HasBars = true, Pennies = 350 }.Enter();
        await LobbyScenes.SomeMatches();
    }

    /// <summary>
    /// Config is read inside the function, after the service has been initialized. The first gift
    /// card found is used.
    /// </summary>
    public static Task CashOut() => Open(new() { Pennies = 350 }, () => RewardedAppCashoutDialog.Display(GiftCardChoice.FindAll(ServiceLocator.RewardedPlay.Config!.RewardGiftCardConfig)[0]));

    /// <summary>
    /// Confirms without having entered anything in the dialog.
    /// </summary>
    public static async Task WrongAddress()
    {
        await CashOut();
        await Touch.Click("CashOutButton");
    }

    /// <summary>
    /// Differs from CardSent only in requiresApproval. The balance is 0, as the order has used it
    /// up.
    /// </summary>
    public static Task OrderWaits() => Open(new() { Pennies = 0 }, () => RewardedAppCashoutSuccessDialog.Display(350, requiresApproval: true));

    public static Task CardSent() => Open(new() { Pennies = 0 }, () => RewardedAppCashoutSuccessDialog.Display(350, requiresApproval: false));

    public static Task OfferComplete() => Open(new() { Pennies = 25, Completed = [101] }, () => RewardedAppOfferCelebrateDialog.Display(Offer(101)));

    public static Task LastOfferComplete() =>
        Open(new() { Pennies = 400, Completed = [101, 102, 103, 104, 105, 121, 122] }, () => RewardedAppOfferCelebrateDialog.Display(Offer(122)));

    public static Task Introduction() => Open(new() { HasBars = true }, RewardedAppTutorialDialog.Display);

    public static Task Dialog() => Open(new() { Pennies = 50, Completed = [101] }, RewardedAppTabDialog.Display);

    /// <summary>
    /// Runs above a match and without SampleRewards, because the dialog gets all its numbers as
    /// arguments.
    /// </summary>
    public static async Task BarGrows()
    {
        await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        RewardedProgressiveLtvNotificationDialog.Display(new() { ProgressFillBefore = 0.33f, ProgressFillNow = 0.67f, RewardUsdPennies = 25 }).WrapErrors();
    }

    public static Task BarFull() => Open(new() { HasBars = true, Pennies = 75 }, () => RewardedProgressiveLtvRewardDialog.Display(25, 50));

    /// <summary>
    /// Continues BarFull, whose final wait gives the dialog time to open before the click.
    /// </summary>
    public static async Task NextBar()
    {
        await BarFull();
        await Touch.Click("ClaimButton");
        await Touch.Wait(1);
    }

    public static async Task LastBarPaid()
    {
        await Open(new() { HasBars = true, Pennies = 500 }, () => RewardedProgressiveLtvRewardDialog.Display(100, 0));
        await Touch.Click("ClaimButton");
        await Touch.Wait(1);
    }

    /// <summary>A sample of an invitation by a partner. There is no such partner yet.</summary>
    public static void PartnersInvitation()
    {
        // Must be set before the dialog opens.
        GameState.Player.Tuning.FreecashSignUpDialogReward = new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 200 };
        SampleGame.OverLobby(() => FreecashSignUpDialog.Display("gallery").WrapErrors());
    }

    /// <summary>
    /// Needs a loaded catalog, and throws if it has no offer with this id.
    /// </summary>
    private static RewardedAppOffer Offer(long id) => GameState.RewardedAppCatalog!.OwnOffers.First(offer => offer.OfferId == id);

    private static async Task Open(SampleRewards rewards, Func<Task> open)
    {
        await rewards.Enter();
        SampleGame.OpenLobby();
        // The dialog's task isn't awaited, so the scene goes on while the dialog is open.
        open().WrapErrors();
        await Touch.Wait(1);
    }

    private static async Task OpenTab(SampleRewards rewards, Action<Player>? prepare = null)
    {
        await rewards.Enter();
        // Runs between connecting and creating the lobby, so that the lobby is built from the
        // changed player.
        prepare?.Invoke(GameState.Player);
        SampleGame.OpenLobby();
        await Touch.Click("RewardedTabButton");
        await Touch.Wait(0.5);
    }
}
