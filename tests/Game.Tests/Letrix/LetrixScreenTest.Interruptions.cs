/*
 * Puts the word screen through events that cut across a game: a new day, another language, a
 * restart, a pause, videos and declined offers. A test usually starts a match, opens the word,
 * causes the interruption and then compares the saved word state, gems and streak with values
 * noted before. State objects taken before a restart are looked up again after it. The checks use
 * Faults instead of the raw error list wherever a restart or a long chain of dialogs is involved.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

// Interruptions while the player is guessing a word.
public sealed partial class LetrixScreenTest
{
    /// <summary>A restart is logged as an error, which is expected.</summary>
    private IEnumerable<string> Faults => _game.Errors.Where(line => !line.Contains("Restarting game", StringComparison.Ordinal));

    [Fact]
    public void A_started_word_can_be_finished_after_the_day_or_the_language_has_changed()
    {
        StartWithoutMatch();
        Open();
        // The board id depends on the language and the date offset on the day, so both are noted
        // now. They are the only way back to this word once either has changed.
        int english = Letrix.EasyBoardEtid;
        Assert.True(Letrix.TryGetBoardWordState(english, out var state));
        int key = state.DateOffset;
        Guess("crust");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        // The open screen keeps the word it started with: although a new day has begun, "fjord" is
        // added to the same state.
        _game.Game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(1)));
        Guess("fjord");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        Assert.Equal(["crust", "fjord"], state.Guesses);

        // The language changes under the open screen. The guess still belongs to the English word,
        // and French only takes effect when the word is opened again after the restart.
        _game.Game.Do(() => Letrix.OverrideLocale = "fr");
        Guess("vivid");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        Assert.Equal(["crust", "fjord", "vivid"], state.Guesses);
        Restart();
        // The override doesn't outlast a restart. It is set again here, and leaving it out after
        // the next restart brings the English board back.
        _game.Game.Do(() => Letrix.OverrideLocale = "fr");
        Open();
        Assert.NotEqual(english, Letrix.EasyBoardEtid);
        // The French layout begins with "A". Single also fails if two keyboards are active at
        // once.
        Assert.Equal("KeyA", Screen!.Keyboards.Single(keyboard => keyboard.SceneObject.ActiveSelf).LetterKeys[0].SceneObject.Name);
        Guess("livre");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        Assert.True(Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, out var french));
        Assert.Equal(["livre"], french.Guesses);

        Restart();
        // Back on the first day, the English word is the current one again, so Open leads to it
        // and the fourth guess completes its list.
        _game.Game.Do(() => ServiceLocator.Time.ResetTimeOffset());
        Open();
        Assert.True(Letrix.TryGetBoardWordState(english, key, out state));
        Guess(state.Word);
        _game.WaitUntil(() => state.FinishedCorrectly);
        Assert.Equal(["crust", "fjord", "vivid", state.Word], state.Guesses);
        Assert.Empty(Faults);
    }

    /// <summary>
    /// The game restarts after the player was away for a long time, possibly while a found word is being celebrated. If the chest wasn't closed, it
    /// is shown again on the home screen.
    /// </summary>
    [Theory]
    [InlineData(0, 0.5)]
    [InlineData(0, 8)]
    [InlineData(1, 2)]
    [InlineData(2, 2)]
    [InlineData(3, 2)]
    public void Restarting_while_a_solved_word_is_celebrated_leaves_no_dialog_open(int taps, double seconds)
    {
        StartWithoutMatch();
        Open();
        Assert.True(Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, out var state));
        Guess(state.Word);
        ((string[])["ChestAnimator", "CollectButton", "HomeButton"]).Take(taps).ToList().ForEach(id => _game.Tap(id));
        _game.Game.Advance(seconds);
        Restart();
        // After half a second there is no unseen prize yet. Later there is one until
        // "CollectButton" is tapped, which is the second tap, so 0 taps with 8 seconds and 1 tap
        // with 2 seconds give 1, and the other cases give 0.
        Assert.Equal(taps < 2 && seconds > 1 ? 1 : 0, GameState.Player.UnseenPrizes.Count);
        _game.Game.Advance(3);
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.Equal("", string.Join('\n', Faults));
    }

    [Fact]
    public void Videos_grant_gems_up_to_the_daily_limit()
    {
        StartWithoutMatch();
        Open();
        int gems = GameState.Player.GetGems(GameTime.Now);
        var tuning = GameState.Player.Tuning;
        int videos = 0;
        // The button disappears when the limit is reached, which ends the loop. The number of
        // rounds is therefore the measured limit.
        while (Screen!.PowerupRVButton.IsActiveAndEnabled)
        {
            _game.Tap("PowerupRVButton");
            _game.Tap("RewardButton");
            _game.Game.Advance(2);
            // Escape closes what the video leaves open. The next round must not begin before that,
            // or its tap would meet a dialog instead of the button.
            _game.Host.PostKey(Key.Escape);
            _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen);
            videos++;
        }

        Assert.Equal((tuning.RvGemDailyCap, gems + videos * tuning.WaitingRvGemAmount), (videos, GameState.Player.GetGems(GameTime.Now)));
        // Leaving the last video must give the input back to the board.
        Guess("crust");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        Assert.Equal("", string.Join('\n', Faults));
    }

    [Fact]
    public void Videos_pay_for_the_next_word_and_keep_the_streak()
    {
        StartWithoutMatch();
        // A running streak that is valid until tomorrow is needed, otherwise losing the word would
        // put nothing at stake.
        GameState.Player.LetrixStreakState = new() { CurrentStreak = 3, StreakExpiresAfter = Date.FromDateTime(GameTime.Now.AddDays(1), DateType.Local) };
        var tuning = ET.Get(KnownETs.FeatureLetrix)!.Components.LetrixFeature;
        // The next word now needs a video too, so the taps below watch three: one before giving up
        // and two after it.
        tuning.VariantTuning[0].ExtraBoards[0].RequireRv = true;
        int gems = GameState.Player.GetGems(GameTime.Now);
        Open();
        UseUpGuesses();
        foreach (string id in new[] { "RvContainer", "RewardButton", "GiveUpButton", "VideoButton", "RewardButton", "VideoButton", "RewardButton" })
        {
            _game.Tap(id);
        }

        _game.WaitUntil(() => Screen is { GameBoard.InputDisabled: false, InputDisabled: false } && !ServiceLocator.UI.IsDialogOpen);
        Guess("crust");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        // Single requires exactly one word per board, so an accidental second start would throw
        // here.
        var boards = GameState.Player.LetrixBoardStates.Values.Select(board => board.BoardWordStates.Values.Single().Guesses.Count);
        // Sorting makes the check independent of the order of the boards: 6 guesses on the lost
        // word and 1 on the next.
        Assert.Equal([1, 6], boards.Order());
        // Of the three videos only one pays out gems. The others are spent on the streak, which
        // stays at 3, and on the next word.
        Assert.Equal((3, gems + GameState.Player.Tuning.LetrixAdButtonCoinReward), (GameState.Player.LetrixStreakState.CurrentStreak, GameState.Player.GetGems(GameTime.Now)));
        Assert.Equal("", string.Join('\n', Faults));
    }

    [Fact]
    public void Time_away_from_the_game_does_not_count_as_play_time()
    {
        StartWithoutMatch();
        Open();
        // The next day's word may become available while the player is away.
        int day = Letrix.GetDateOffset(Letrix.EasyBoardEtid);
        Assert.True(Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, day, out var state));
        UseUpGuesses();
        // The reference is taken when the guesses have run out and the offer of another one is
        // open, which is when the clock must stand still.
        int before = state.GetPlayTimeMs(GameTime.Now);
        _game.Host.Post(new HostEvent(HostEventKind.Paused));
        _game.Game.Advance(0.1);
        // The clock jumps between pause and resume. An hour is 3,600,000 ms, so counting it would
        // far exceed the allowed 60,000. The short advances let the game handle the two host
        // events.
        _game.Game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(1)));
        _game.Host.Post(new HostEvent(HostEventKind.Resumed));
        _game.Game.Advance(0.1);
        Assert.InRange(state.GetPlayTimeMs(GameTime.Now), before, before + 60_000);
        Assert.False(state.IsTiming, "The clock runs while another guess is offered");

        // The saved time has to hold as well, and loading must not start the clock again.
        _game.Reopen();
        _game.Start();
        Assert.True(Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, day, out state));
        Assert.False(state.IsTiming);
        Assert.InRange(state.PlayTimeMs, before, before + 60_000);
    }

    [Fact]
    public void A_declined_streak_offer_returns_on_the_next_visit_and_viewing_a_solved_word_changes_no_statistics()
    {
        StartWithoutMatch();
        var player = GameState.Player;
        player.LetrixStreakState = new() { CurrentStreak = 6, StreakExpiresAfter = Date.FromDateTime(GameTime.NowLocal.AddDays(1), DateType.Local) };
        int exits = 0;
        // Counts the exits reported to the statistics, so that a visit to a solved word can be
        // shown to add none.
        _game.Do(() => ServiceLocator.Analytics.Counted += (action, _) => exits += action == StatsAction.letrix_exit ? 1 : 0);
        Open();
        int gems = player.GetGems(GameTime.Now);
        _game.Tap("RemoveButton", times: 2);
        _game.Run(2);
        // The two taps cost 5 gems in all.
        Assert.Equal(gems - 5, player.GetGems(GameTime.Now));

        UseUpGuesses();
        _game.Tap("GiveUpButton");
        _game.Tap("FreeButton");
        _game.WaitUntil(() => _game.Top is LetrixStreakDialog);
        Assert.Equal("6 in a row", _game.Text("StreakAmountLabel"));
        _game.Run(0.5);
        // Going back declines the offer without paying, and the next word opens all the same.
        _game.PressBack();
        _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen && Screen is { GameBoard.InputDisabled: false, InputDisabled: false });
        // The lost word is on the easy board, so the only other entry is the word that is open
        // now.
        var (board, words) = player.LetrixBoardStates.Single(entry => entry.Key != Letrix.EasyBoardEtid);
        var state = words.BoardWordStates.Values.Single();
        Guess(state.Word);
        ((string[])["ChestAnimator", "CollectButton", "HomeButton"]).ToList().ForEach(id => _game.Tap(id));
        _game.WaitUntil(() => Screen is null);
        // Taken after the screen has closed, so that the exit from the solved word is already
        // included.
        var before = (state.PlayTimeMs, exits, words.BoardStats.WordsPlayed);

        gems = player.GetGems(GameTime.Now);
        _game.Do(() => Letrix.BeginLetrixGame(board, "test", "", isProgressionQuest: false).WrapErrors());
        _game.WaitUntil(() => _game.Top is LetrixStreakDialog);
        // The solved word has raised the streak from 6 to 7, but the declined offer is still open
        // and appears before the statistics.
        Assert.Equal("7 in a row", _game.Text("StreakAmountLabel"));
        _game.Tap("SmallCoinButton");
        _game.WaitUntil(() => _game.Top is LetrixBoardStatsDialog);
        Assert.Equal((7, gems - 25), (player.LetrixStreakState.CurrentStreak, player.GetGems(GameTime.Now)));
        // Ten seconds on the statistics would show up in PlayTimeMs if looking at a solved word
        // were timed.
        _game.Run(10);
        _game.Tap("HomeButton");
        _game.WaitUntil(() => Screen is null);

        // Restoring the old streak isn't offered if it is no longer than the current one.
        player.LetrixStreakState = new() { CurrentStreak = 7, PrevStreak = 3, StreakExpiresAfter = Date.FromDateTime(GameTime.NowLocal.AddDays(-1), DateType.Local) };
        _game.Do(() => Letrix.BeginLetrixGame(board, "test", "", isProgressionQuest: false).WrapErrors());
        _game.WaitUntil(() => _game.Top is LetrixBoardStatsDialog);
        _game.Tap("HomeButton");
        _game.WaitUntil(() => Screen is null);
        Assert.Equal(before, (state.PlayTimeMs, exits, words.BoardStats.WordsPlayed));
        Assert.Equal("", string.Join('\n', Faults));
    }

    private void StartWithoutMatch()
    {
        _game.StartFirstMatch();
    }

    /// <summary>
    /// Repeats one wrong word until another guess is offered for sale. The screen must be open and
    /// the word must not be "fjord". The wait accepts the popup as well as enabled input, because
    /// the last guess leads to the popup instead of a new row.
    /// </summary>
    private void UseUpGuesses()
    {
        while (!Screen!.PurchaseGuessPopup.IsOpen)
        {
            Type("fjord");
            _game.WaitUntil(() => !Screen!.InputDisabled || Screen.PurchaseGuessPopup.IsOpen);
        }
    }

    /// <summary>
    /// Returns only when loading is over and a view is fully shown, so callers can tap or open the
    /// word at once. Their old state objects belong to the game before the restart.
    /// </summary>
    private void Restart()
    {
        _game.Game.Do(MainGame.Instance.Restart);
        _game.Game.Advance(0.1);
        _game.WaitForLoad();
        _game.WaitUntil(() => _game.View is { State: ScreenState.Shown });
    }
}
