/*
 * Plays through an album's introduction, packs and star exchange by tapping, on a fixed date when
 * an album is active. `Begin` brings a player to the introduction, `OpenPack` plays a pack's
 * dialog to its end, and `Reopen` restarts the game without letting it save again. Cards are added
 * to the state before their pack is shown, so tests compare the state with what the dialogs do
 * later.
 */
namespace Studio.Game.Tests;

/// <summary>A player taps through an album, in the whole game with its services.</summary>
public sealed class AlbumRoadTest : IDisposable
{
    /// <summary>A day on which an album is active.</summary>
    private static readonly DateTimeOffset _day = new(2027, 2, 10, 12, 0, 0, TimeSpan.Zero);

    private readonly Calendar _time = new(_day);
    private readonly StartedGame _game;

    /// <summary>
    /// The game is created here because a field initialiser can't refer to `_time`, another
    /// instance field.
    /// </summary>
    public AlbumRoadTest() => _game = new StartedGame(time: _time);

    private static AlbumEventComponent Album => ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!;

    /// <summary>
    /// The state is looked up on each use, so after a restart it comes from the new game's services
    /// and not from the old ones.
    /// </summary>
    private static AlbumEventState State => ServiceLocator.AlbumEventManager.GetAlbumEventState(Album.EventEtid);

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_starts_an_album_opens_packs_and_trades_stars()
    {
        Begin();

        // The gift of the first day leads to the album.
        _game.Tap("GoButton", times: 2);
        _game.WaitUntil(() => _game.Top is CardPackDialog, 20, "Nobody hands the pack over");
        int stars = StarsFound();
        // The cards already count while the pack is still closed: they are worth at least 9 stars
        // together.
        Assert.Equal((true, true), (State.EventIntroPopupSeen, stars >= 9));
        OpenPack();
        _game.Tap("GoToAlbum");
        _game.WaitUntil(() => _game.Find("SubcategoryCards") is not null, 20, "The album does not open");
        _game.Tap("SubcategoryCards");
        _game.Run(1);
        _game.PressBack();
        Assert.NotNull(_game.Find("SubcategoryCards"));

        // A win grants a pack, and the match end sequence continues afterwards.
        _game.WinMatch();
        // Counting stars instead of cards also notices a pack that only held duplicates, since
        // those are converted.
        Assert.True(StarsFound() > stars, "The pack was empty");
        _game.TakeRewards(() => _game.Top is CardPackDialog);
        OpenPack();
        _game.TakeRewards(() => _game.CanReach("HomeButton"));
        _game.Tap("HomeButton");

        // Two taps in quick succession only pay once.
        State.StarsForExchangeAmount = 510;
        _game.GoHome(wanted: typeof(AlbumEventIntroDialog));
        _game.Tap("AlbumTabButton");
        _game.Tap("StarsButton");
        _game.Tap("ExchangeButton", times: 2);
        _game.WaitUntil(() => _game.Top is IAPCelebrationDialog, 20, "The red pack does not come");
        // 510 - 250 = 260, plus at most 36 for duplicates in the red pack. A second payment would
        // leave only about 10 to 46.
        Assert.InRange(State.StarsForExchangeAmount, 260, 260 + 36);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The second match in a row has ended, and the album has opened meanwhile.</summary>
    [Fact]
    public void The_play_button_after_a_match_introduces_a_new_album_and_then_opens_the_next_match()
    {
        _game.StartAtHome(matches: 8);
        _game.WinMatch();
        _game.WinMatch();
        // The finished match's id is kept, because only a different id proves that a new match has
        // opened.
        string id = _game.Table.Visit!.MatchId;
        _game.TakeRewards(() => _game.CanReach("HomeButton"));
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.Top is AlbumEventIntroDialog, 20, "Nobody introduces the album");
        _game.Run(1);
        _game.Tap("GoButton");
        OpenPack();
        _game.Tap("Continue");
        _game.WaitUntil(() => _game.Screen?.Visit is { } visit && visit.MatchId != id, 20, "The next match does not open");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Killing_the_game_before_a_pack_is_shown_keeps_its_cards_and_pays_the_album_reward_once()
    {
        Begin();
        _game.Tap("GoButton");
        _game.WaitUntil(() => _game.Top is CardPackDialog, 20, "Nobody hands the pack over");
        // The game ends while the pack is still waiting to be opened. The next line checks that
        // its cards and the seen introduction were stored by then.
        Reopen();
        Assert.Equal((true, true), (State.EventIntroPopupSeen, StarsFound() >= 9));

        // Only one card of the album is missing, and the red pack contains it.
        _game.Game.Do(() =>
        {
            // Leaving out the last card gives the player 99 of 100, so the red pack completes both
            // a page and the album.
            int[] all = [.. ServiceLocator.AlbumEventManager.GetAllAlbumEventCardsEtids(Album)];
            State.OwnedCards.Clear();
            foreach (int card in all.SkipLast(1))
            {
                State.OwnedCards[card] = new AlbumCardState();
            }
        });
        int gems = Gems;
        _game.Game.Do(() => RewardGrantsCommand.Create(
            [new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackRed, GrantAmount = 1 }], GrantContextType.Admin).Enqueue().WrapErrors());
        // The command runs asynchronously, so the gems show when the reward has been applied. The
        // test doesn't open the pack.
        _game.WaitUntil(() => Gems > gems, 20, "The album does not pay");
        Assert.Equal(gems + 108, Gems);
        _game.Run(1);
        Reopen();
        // After the restart the reward is still there and has not been paid again: 108 gems more
        // than before, not 216, and all 100 cards.
        Assert.Equal((gems + 108, 100), (Gems, State.OwnedCards.Count));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Returns the stars of all cards found so far: owned cards, and duplicates that were converted.</summary>
    private static int StarsFound() => State.OwnedCards.Keys.Sum(AlbumCardDraw.StarsOf) + State.StarsForExchangeAmount;

    /// <summary>
    /// Leaves the player at the album's introduction, after enough matches for it to appear.
    /// </summary>
    private void Begin()
    {
        _game.StartFirstMatch();
        _game.HavePlayed(matches: 10);
        _game.GoHome(wanted: typeof(AlbumEventIntroDialog));

        // If the introduction didn't come up on the way home, the home screen is told once more
        // that it is shown, which gives it another chance.
        if (_game.Top is not AlbumEventIntroDialog)
        {
            _game.Game.Do(() => ((LobbyScreenView)_game.View!).OnShown(back: false));
        }

        _game.WaitUntil(() => _game.Top is AlbumEventIntroDialog, 20, "Nobody introduces the album");
        _game.Run(1);
        // The introduction must not close on Back, since the gift is only reached through its
        // button.
        _game.PressBack();
        Assert.IsType<AlbumEventIntroDialog>(_game.Top);
    }

    private void OpenPack()
    {
        _game.WaitUntil(() => _game.Top is CardPackDialog, 20, "The pack does not show");
        _game.Tap("TapButton", times: 2);
        // The deal ends with one of two buttons. Callers tap the one they expect, so either is
        // accepted here.
        _game.WaitUntil(() => _game.Find("Continue") is not null || _game.Find("GoToAlbum") is not null, 30, "The deal does not end");
    }

    /// <summary>
    /// Saving is turned off before the game closes, so that closing can't store anything that a
    /// killed game would have lost.
    /// </summary>
    private void Reopen()
    {
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.Start();
    }
}
