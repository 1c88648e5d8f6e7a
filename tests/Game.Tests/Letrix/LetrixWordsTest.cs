/*
 * Checks which word a board gives on which day, in which language and for what price. Time is
 * moved by waiting on the simulated game, and words are finished through the manager, so weeks
 * pass without a screen. The fixture's Word and State refer to the current day and language, so a
 * test that needs an older word keeps it in a local before moving on. Tests that alter the board's
 * settings put them back at the end.
 */
namespace Studio.Game.Tests;

public sealed class LetrixWordsTest : IDisposable
{
    private static readonly TimeSpan _day = TimeSpan.FromDays(1);
    private readonly LetrixGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_day_has_its_own_word_and_its_guesses_survive_a_restart()
    {
        // The list starts again on the day after its last word.
        string[] words = [.. Enumerable.Range(0, 4).Select(_ =>
        {
            string word = _game.Word.word;
            _game.Guess("crust");
            _game.KillAndReopen();
            // The word was read before the restart, so this compares old with new. Single also
            // makes sure that the guess isn't saved twice.
            Assert.Equal((word, "crust"), (_game.Word.word, Assert.Single(_game.State.Guesses)));
            _game.Game.Wait(_day);
            return word;
        })];
        // The list has three words, so the fourth day repeats the first. The words are sorted
        // below because the list needn't start with its first word on the first day.
        Assert.Equal(words[0], words[3]);
        Assert.Equal(["apple", "crane", "rebel"], words[..3].Order());
        Assert.Empty(_game.Game.Log.Errors);
    }

    [Fact]
    public async Task Simultaneous_requests_for_a_random_word_return_the_same_word()
    {
        // Random boards draw their word, and a second draw would replace the word that the player is guessing.
        var board = ET.Get(_game.Board)!.Components.LetrixGameBoard;
        // The settings come from a static lookup and not from this test's game, so the original
        // value is restored at the end.
        var type = board.TimeLimited;
        board.Random = new();
        var drawn = new HashSet<string>();
        // Twenty draws make it very likely that the three words turn up. If they are equally
        // likely, one is missing in fewer than 1 of 1,000 runs.
        for (int i = 0; i < 20; i++)
        {
            // The word only starts once the running command has finished.
            Task<LetrixActiveBoardWord?>[] asked = [];
            await TestCommand.Create(() => asked = [.. Enumerable.Range(0, 3).Select(_ => _game.Letrix.GetActiveWord(_game.Board))]).Enqueue();
            var words = await Task.WhenAll(asked);
            // The saved word is compared along with the three answers, so the requests must agree
            // with each other and with what the player's guesses are checked against.
            drawn.Add(Assert.Single(words.Select(word => word!.word).Append(_game.State.Word).Distinct()));
            await _game.Letrix.RestartBoard(_game.Board, 0);
        }

        Assert.Equal(3, drawn.Count);
        board.TimeLimited = type;
    }

    [Fact]
    public void Word_period_numbers_stay_compatible_with_saved_words()
    {
        var board = ET.Get(_game.Board)!.Components.LetrixGameBoard;
        var start = board.TimeLimited.StartDate;
        // Moves the start of the board so that the given number of seconds has passed since then,
        // and returns the resulting period.
        int At(double seconds)
        {
            board.TimeLimited.StartDate = Date.FromDateTime(GameTime.Now.AddSeconds(-seconds), DateType.Utc);
            return _game.Letrix.GetDateOffset(_game.Board);
        }

        // A day has 86,400 seconds. The first change comes exactly after one day, but the change
        // to 200 comes a second early, at 17,279,999 instead of 17,280,000. Words are saved under
        // these numbers, so even this step must stay as it is.
        Assert.Equal([-1, 0, 0, 1, 199, 200, 200], new double[] { -1, 0, 86399, 86400, 17279998, 17279999, 17280000 }.Select(At));
        board.TimeLimited.StartDate = start;
    }

    [Fact]
    public async Task A_word_solved_after_its_day_ended_counts_for_its_own_day()
    {
        var word = (LetrixTimeLimitedWord)_game.Word;
        // Waits exactly until the word's end, when the next word has already taken over.
        _game.Game.Wait(word.endTime - GameTime.Now);
        Assert.NotEqual(word.dateOffset, _game.Word.dateOffset);

        // The old word object is passed along, and with it the date offset that decides which day
        // gets the guess. Today's state stays empty.
        Assert.Equal(LetrixSubmitWordResult.State.CorrectWord, (await _game.Letrix.SubmitWord(_game.Board, word.word, word)).state);
        Assert.NotEmpty(await _game.Letrix.BoardFinished(word, correctWord: true, isProgressionQuest: false));
        Assert.True(_game.Letrix.TryGetBoardWordState(word, out var state) && state.FinishedCorrectly);
        Assert.Empty(_game.State.Guesses);
    }

    [Fact]
    public async Task Languages_without_words_use_English_and_a_started_word_keeps_its_language()
    {
        int english = _game.Board;
        var word = _game.Word;
        _game.Letrix.OverrideLocale = "it";
        // There are no Italian words, so both the language and the board id fall back to English.
        Assert.Equal(("en-US", english), (_game.Letrix.WordLocale, _game.Board));

        _game.Letrix.OverrideLocale = "fr";
        Assert.Contains(_game.Word.word, new[] { "pomme", "poire" });
        // The language belongs to the board, not to the current setting, so the English board
        // still gives its word while French is selected.
        Assert.Equal(("fr", "en-US"), (_game.Letrix.GetWordLocale(_game.Board), _game.Letrix.GetWordLocale(english)));
        Assert.Equal(word.word, (await _game.Letrix.GetActiveWord(english))!.word);
        Assert.Empty(_game.Game.Log.Errors);
    }

    [Fact]
    public async Task Extending_the_word_list_keeps_the_order_of_words_and_old_words_are_deleted()
    {
        int board = _game.Letrix.GetGameBoardEtid(KnownETs.LetrixGameBoardLocEasy02, "en-US");
        string[] list = ["lemon", "grape", "mango", "olive", "peach"];
        _game.SetWords("en-US", "second", list);
        int line = -1;
        for (int day = 0; day < 45; day++)
        {
            var word = (await _game.Letrix.GetActiveWord(board))!;
            // The first day only finds out where the list starts. From then on the next line is
            // expected each day, with the length the list has on that day.
            line = line < 0 ? Array.IndexOf(list, word.word) : (line + 1) % list.Length;
            Assert.Equal(list[line], word.word);
            await _game.Letrix.BoardFinished(word, correctWord: true, isProgressionQuest: false);
            _game.Game.Wait(_day);
            if (day == 7)
            {
                _game.SetWords("en-US", "second", list = [.. list, "berry", "melon"]);
            }
        }

        // Of 45 finished words only about the last month is kept.
        Assert.InRange(_game.Player.LetrixBoardStates[board].BoardWordStates.Count, 30, 32);
    }

    [Fact]
    public async Task A_paid_word_stays_unlocked_after_a_restart_but_not_on_the_next_day()
    {
        var board = new LetrixExtraBoard { RequireRv = true, CoinCost = 30 };
        int gems = _game.Game.Gems;
        Assert.False(_game.Letrix.IsFree(board, _game.Word));
        await _game.Letrix.OpenWord(_game.Word, board.CoinCost);
        _game.Guess("crust");
        _game.KillAndReopen();
        Assert.Equal((gems - 30, true), (_game.Game.Gems, _game.Letrix.IsFree(board, _game.Word)));
        _game.Game.Wait(_day);
        // The payment belongs to the word, not to the board, so the next day's word is locked
        // again.
        Assert.False(_game.Letrix.IsFree(board, _game.Word));
    }

    [Fact]
    public async Task The_second_board_is_offered_after_the_first_one_is_finished()
    {
        Assert.Same(_game.Letrix.FirstBoard, await _game.Letrix.GetPlayableBoard());
        // A lost word also counts as finished, so the second board is offered.
        await _game.Letrix.BoardFinished(_game.Word, correctWord: false, isProgressionQuest: false);
        var second = await _game.Letrix.GetPlayableBoard();
        Assert.Equal(KnownETs.LetrixGameBoardLocEasy02, second?.BoardLocEtid);
        Assert.Equal(_game.Letrix.GetGameBoardEtid(second!.BoardLocEtid, "en-US"), await _game.Letrix.GetFreeBoard());
        second.RequireRv = true;
        // 0 means that no board is free. The second one can still be played, but only after a
        // video.
        Assert.Equal(0, await _game.Letrix.GetFreeBoard());

        var word = await _game.Letrix.GetActiveWord(_game.Letrix.GetGameBoardEtid(second.BoardLocEtid, "en-US"));
        await _game.Letrix.BoardFinished(word!, correctWord: false, isProgressionQuest: false);
        // With both boards finished there is nothing to offer until the next day, when the first
        // board returns.
        Assert.Null(await _game.Letrix.GetPlayableBoard());
        Assert.Equal(0, await _game.Letrix.GetFreeBoard());
        _game.Game.Wait(_day);
        Assert.Same(_game.Letrix.FirstBoard, await _game.Letrix.GetPlayableBoard());
    }
}
