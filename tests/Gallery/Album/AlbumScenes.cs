/*
 * Puts the sample player into album states and shows the matching screen: the album tab, its
 * dialogs, and card packs. Scenes that need a certain collection call Own first, then open the
 * lobby or a dialog over it, and some go on by waiting and clicking elements by name. Packs go
 * through ShowPack, which grants one and displays the outcome; OpenPack adds the tap that opens
 * it. The scenes share GameState.Player and the state of the active album event, so cards have to
 * be in place before anything is granted or displayed.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The card album and its packs.</summary>
public static class AlbumScenes
{
    /// <summary>
    /// Looked up again on each access. The scenes rely on an album event being active, as nothing
    /// here starts one.
    /// </summary>
    private static AlbumEventComponent Album => ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!;

    /// <summary>The first day, without any cards.</summary>
    public static Task AlbumEmpty() => OpenTab(0);

    public static Task AlbumHalf() => OpenTab(55);

    public static Task AlbumFull() => OpenTab(100);

    public static async Task AlbumPage()
    {
        // The tab's Contents are cast on the next line, so the click on the tab must have finished
        // by then.
        await OpenTab(55);
        ((AlbumTabContent)Lobby().AlbumTabButton!.Contents!).ShowAlbumSubcategoryCards(Album, 4);
    }

    public static void AlbumIntro() => SampleGame.OverLobby(() => AlbumEventIntroDialog.Display(Album));

    public static void AlbumReminder() => SampleGame.OverLobby(() =>
    {
        Own(64);
        AlbumEventReminderDialog.Display(Album);
    });

    /// <summary>Between two albums.</summary>
    public static void AlbumReminderEnd()
    {
        Own(64);
        // The end date is changed on a clone, not on the object that the Album property returns.
        var album = Album.Clone();
        album.EndCalendarDate = Date.FromDateTime(GameTime.Now.AddDays(-1), DateType.Utc);
        SampleGame.OverLobby(() => AlbumEventReminderDialog.Display(album));
    }

    public static void AlbumWheel() => SampleGame.OverLobby(() => AlbumCardPackPrizeWheel.DisplayAlbumCardPackPrizeWheel());

    public static void AlbumHelp() => SampleGame.OverLobby(() => AlbumTutorialDialog.Display());

    public static void AlbumStars() => SampleGame.OverLobby(() =>
    {
        Own(40);
        // Must follow Own, which has just set the stars to 40 * 2 = 80.
        ServiceLocator.AlbumEventManager.GetAlbumEventState(Album.EventEtid).StarsForExchangeAmount = 262;
        AlbumEventStarsExchangeDialog.Display();
    });

    /// <summary>
    /// Doesn't call Own, so the dialog works with the stars that the player's state already holds.
    /// </summary>
    public static void AlbumStarsTooFew() => SampleGame.OverLobby(() => AlbumEventStarsExchangeDialog.Display());

    public static void PackClosed() => ShowPack(KnownETs.AlbumPackBrown, 10);

    /// <summary>A pack that completes a page and the album.</summary>
    public static void PackOfPage() => ShowPack(KnownETs.AlbumPackRed, 99);

    public static Task PackOfTwo() => OpenPack(KnownETs.AlbumPackBrown, 10);

    public static Task PackOfThree() => OpenPack(KnownETs.AlbumPackGreen, 40);

    public static Task PackOfFour() => OpenPack(KnownETs.AlbumPackBlueIntro, 0);

    public static Task PackOfFive() => OpenPack(KnownETs.AlbumPackPurple, 50);

    /// <summary>With duplicates, which are converted to stars.</summary>
    public static Task PackOfSix() => OpenPack(KnownETs.AlbumPackRed, 60);

    /// <summary>Only duplicates, opened by an impatient player.</summary>
    public static async Task PackOfStars()
    {
        await OpenPack(KnownETs.AlbumPackPurple, 100);
        await Touch.Wait(0.2);
        await Touch.Click("TapButton");
    }

    /// <summary>A pack that completes the last page and therefore the album. The animation takes 9 seconds.</summary>
    public static async Task PackPage()
    {
        await OpenPack(KnownETs.AlbumPackRed, 99);
        // PackAlbum continues from the click below, so changing this wait affects both scenes.
        await Touch.Wait(8);
        await Touch.Click("Continue");
    }

    /// <inheritdoc cref="PackPage"/>
    public static async Task PackAlbum()
    {
        await PackPage();
        await Touch.Wait(1);
        await Touch.Click("ClaimPage");
    }

    private static async Task OpenPack(int pack, int owned)
    {
        ShowPack(pack, owned);
        await Touch.Wait(0.7);
        await Touch.Click("TapButton");
    }

    /// <summary>
    /// Own runs first because the cards already owned decide which cards of the pack are
    /// duplicates. The manager then fills the empty result, and the dialog gets the grants from it.
    /// </summary>
    private static void ShowPack(int pack, int owned) => SampleGame.OverLobby(() =>
    {
        Own(owned);
        var result = new GrantResult();
        ServiceLocator.AlbumEventManager.ProcessAlbumPackGrant(
            GameState.Player, new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = pack }, GameTime.Now, result, new GrantContext(GrantContextType.MatchWin));
        CardPackDialog.Display(result.AllGrants);
    });

    private static Task OpenTab(int owned)
    {
        Own(owned);
        SampleGame.OpenLobby();
        return Touch.Click("AlbumTabButton");
    }

    private static LobbyScreenView Lobby() => ServiceLocator.UI.SceneCanvas.GetComponentInChildren<LobbyScreenView>()!;

    /// <summary>Adds this many cards to the album, starting with the common ones of each page. The last few are marked as new.</summary>
    private static void Own(int count)
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 40;
        var state = ServiceLocator.AlbumEventManager.GetAlbumEventState(Album.EventEtid);
        state.EventIntroPopupSeen = true;
        // Two stars per requested card, so 55 gives 110, even if the album has fewer cards than
        // requested.
        state.StarsForExchangeAmount = count * 2;
        // OrderBy is stable, so cards with equally many stars keep the manager's order. Take stops
        // at the end of the list, so a count beyond the album's size selects all cards.
        int[] cards = [.. ServiceLocator.AlbumEventManager.GetAllAlbumEventCardsEtids(Album).OrderBy(AlbumCardDraw.StarsOf).Take(count)];
        for (int i = 0; i < cards.Length; i++)
        {
            // Marks each ninth card, at the indexes 8, 17, 26 and so on: one for a count of 10,
            // seven for 64, and none from 100 on. Owned cards outside the selection stay as they
            // were.
            state.OwnedCards[cards[i]] = new AlbumCardState { IsNew = count < 100 && i % 9 == 8 };
        }
    }
}
