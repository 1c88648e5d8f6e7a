/*
 * Plays the word of the day through the real screens, from the first guess to the chest, the
 * shared result, a lost streak and the next word. Open brings up the board and deals with the
 * rules, then Guess taps the keys on the screen or Type uses the computer's keyboard. Neither
 * waits for the answer, so tests wait until the input is enabled again or the word state has
 * changed. Gems and guesses are compared with the player's saved state, not just with what is
 * displayed.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The word of the day in the whole game, by taps.</summary>
public sealed partial class LetrixScreenTest : IDisposable
{
    private readonly StartedGame _game = new();

    /// <summary>
    /// Null while another view is shown. Tests wait for null to know that the board has been left.
    /// </summary>
    private LetrixGameScreen? Screen => _game.View as LetrixGameScreen;

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_word_can_be_left_and_solved_later()
    {
        _game.StartFirstMatch();

        Open();
        Guess("crust");
        // The input is disabled while a guess is being handled, and a tap made too early could be
        // lost.
        _game.WaitUntil(() => !Screen!.InputDisabled);
        _game.Tap("BackButton");
        _game.WaitUntil(() => Screen is null);

        Open();
        // The state is looked up after the second opening, so it has to hold the guess from the
        // first visit.
        Assert.True(Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, out var state));
        Guess(state.Word);
        _game.WaitUntil(() => state.Finished);
        Assert.True(state.FinishedCorrectly);
        Assert.Equal(["crust", state.Word], state.Guesses);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Experienced players start typing as soon as they see the board.</summary>
    [Fact]
    public void Letters_typed_while_the_board_is_still_sliding_in_are_not_lost()
    {
        _game.StartFirstMatch();
        Open();
        Guess("fjord");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        _game.Tap("BackButton");
        _game.WaitUntil(() => Screen is null);

        // Open isn't used here, because it waits until the board takes input and then for another
        // second, which would skip the moment under test.
        _game.Game.Do(() => Letrix.BeginLetrixGame(Letrix.EasyBoardEtid, "test", "", isProgressionQuest: false).WrapErrors());
        _game.WaitUntil(() => Screen is { State: ScreenState.Shown });
        Type("crust");
        Assert.True(Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, out var state));
        // The second guess is only saved if the five letters have arrived. With one missing, Enter
        // would submit a word that is too short and the count would stay at 1.
        _game.WaitUntil(() => state.Guesses.Count == 2, 5, "A letter is lost");
        Assert.Equal("crust", state.Guesses[1]);
        _game.WaitUntil(() => !Screen!.InputDisabled);
        _game.Tap("BackButton");
        _game.WaitUntil(() => Screen is null);

        // If a word is found while the board is still sliding in, it must not be finished twice.
        _game.Game.Do(() => Letrix.BeginLetrixGame(Letrix.EasyBoardEtid, "test", "", isProgressionQuest: false).WrapErrors());
        _game.WaitUntil(() => Screen is { State: ScreenState.Shown });
        Type(state.Word);
        _game.Tap("ChestAnimator");
        _game.Tap("CollectButton");
        _game.WaitUntil(() => ServiceLocator.UI.IsDialogOpen && _game.Top is LetrixBoardStatsDialog);
        // Leaves time for a second ending to show up. Afterwards there must be exactly one
        // statistics dialog and no further chest.
        _game.Run(3);
        Assert.Single(_game.FindAll<LetrixBoardStatsDialog>());
        Assert.Empty(_game.FindAll<ChestOverlayDialog>());
    }

    [Fact]
    public void The_player_solves_the_word_of_the_day_from_the_home_screen_and_shares_the_result()
    {
        _game.StartFirstMatch();
        _game.Leave();
        // Ends the tutorial first, so that the word can be started from the home screen.
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        int gems = GameState.Player.GetGems(GameTime.Now);

        _game.Tap("LetrixPlay");
        _game.WaitUntil(() => Screen is { State: ScreenState.Shown, GameBoard.InputDisabled: false });
        ReadRules();
        Letrix.TryGetBoardWordState(Letrix.EasyBoardEtid, out var state);
        // This isn't a word, so it isn't saved and its letters stay in the row. Five deletions
        // make room for the next guess.
        Guess("zzzzz");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        Assert.Empty(state!.Guesses);
        "zzzzz".ToList().ForEach(_ => _game.Tap("DeleteKey"));
        Guess("crust");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        Guess(state.Word);
        int most = 0;
        // The condition is checked again and again while waiting, which is used to record the
        // highest amount displayed up to the moment the chest opens. A missing widget counts as 0.
        _game.WaitUntil(() =>
        {
            most = Math.Max(most, ResourceWidgets.Current!.Find(KnownETs.Gems)?.CurrentRenderedAmount ?? 0);
            return ServiceLocator.UI.IsDialogOpen;
        });
        // The displayed amount only changes once the gems have flown out of the chest.
        Assert.Equal(gems, most);
        _game.Tap("ChestAnimator");
        _game.Tap("CollectButton");
        Assert.True(GameState.Player.GetGems(GameTime.Now) > gems);

        _game.Tap("ShareButton");
        _game.Tap("CopyButton");
        // The last row of the shared result is the winning guess with five correct letters,
        // followed by the link to the game.
        Assert.EndsWith($"\n🟩🟩🟩🟩🟩\n{GameConstants.AppPageUrl}?src=c", _game.Host.Clipboard, StringComparison.Ordinal);
        _game.Tap("OkButton");

        // There is a second word today, which is offered on the home screen.
        _game.Tap("HomeButton");
        _game.WaitFor<LobbyScreenView>();

        // The word has led to a new level.
        _game.Tap("ClaimButton");
        _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen);
        // Claiming the level must also mark it as seen, otherwise the dialog would come back.
        Assert.False(LevelUpDialog.HasUnseenLevelUp(out _));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void After_losing_a_word_the_player_can_keep_the_streak_and_play_the_next_word()
    {
        _game.StartFirstMatch();
        GameState.Player.LetrixStreakState = new() { CurrentStreak = 3, StreakExpiresAfter = Date.FromDateTime(GameTime.Now.AddDays(1), DateType.Local) };
        Open();
        // The id is kept because the first board is checked again after the game has moved on to
        // the next word.
        int board = Letrix.EasyBoardEtid;
        int gems = GameState.Player.GetGems(GameTime.Now);
        Assert.True(Letrix.TryGetBoardWordState(board, out var state));
        UseUpGuesses();
        Assert.NotEqual("00:00", Screen!.TimerText.Text);
        _game.Tap("CoinsButton");
        _game.WaitUntil(() => !Screen!.InputDisabled);
        // The first extra guess costs 10 gems.
        Assert.Equal(gems - 10, GameState.Player.GetGems(GameTime.Now));
        Type("fjord");
        _game.Tap("GiveUpButton");
        _game.WaitUntil(() => state.Finished);
        // Six regular guesses and the bought one, which was wrong too.
        Assert.Equal(7, state.Guesses.Count);
        Assert.False(state.FinishedCorrectly);

        // Pay gems to keep the streak.
        _game.Tap("FreeButton");
        _game.Tap("SmallCoinButton");
        _game.WaitUntil(() => Letrix.IsFinished(board) && Screen is { GameBoard.InputDisabled: false, InputDisabled: false });
        Guess("crust");
        // The next word lies on another board whose id isn't known here, so the search covers the
        // saved boards. The pattern matches a list with "crust" as its only guess.
        _game.WaitUntil(() => GameState.Player.LetrixBoardStates.Values.Any(other => other.BoardWordStates.Values.Any(word => word.Guesses is ["crust"])));
        Assert.Equal(3, GameState.Player.LetrixStreakState.CurrentStreak);
        // 10 gems for the extra guess and 10 for the streak. The next word itself was free.
        Assert.Equal(gems - 20, GameState.Player.GetGems(GameTime.Now));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Opens today's easy word directly through the manager instead of the home screen. It returns
    /// when the board has settled, takes input and no longer shows the rules, so a guess can follow
    /// at once.
    /// </summary>
    private void Open()
    {
        _game.Game.Do(() => Letrix.BeginLetrixGame(Letrix.EasyBoardEtid, "test", "", isProgressionQuest: false).WrapErrors());
        _game.WaitUntil(() => Screen is { State: ScreenState.Shown, GameBoard.InputDisabled: false });
        _game.Game.Advance(1);
        ReadRules();
    }

    /// <summary>The rules are shown before the very first guess.</summary>
    private void ReadRules()
    {
        if (!Letrix.HasGuessed)
        {
            _game.Tap("RulesButton");
            _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen);
            _game.Game.Advance(0.2);
        }
    }

    /// <summary>Types on the computer's keyboard.</summary>
    private void Type(string word)
    {
        _game.Game.Advance(0.2);
        _game.Host.PostText(word);
        _game.Host.PostKey(Key.Enter);
        _game.Game.Advance(0.2);
    }

    /// <summary>
    /// Taps the keys on the screen, which are named after capital letters, such as "KeyC" for "c".
    /// It returns right after Enter, so the caller has to wait for the result.
    /// </summary>
    private void Guess(string word)
    {
        foreach (char letter in word)
        {
            _game.Tap("Key" + char.ToUpperInvariant(letter));
        }

        _game.Tap("EnterKey");
    }
}
