/*
 * Follows a daily word to its end and checks what the player gets: gems, streak, statistics,
 * shared text and reminders. Most tests submit guesses through the LetrixGame helper and then
 * settle the word with BoardFinished(), or leave that out to imitate an app that was killed.
 * Moving the game clock forward by a day brings a new word and settles what was left open.
 * Commands for entering, leaving and finishing a board drive the play time, and another command
 * accepts or declines the offer to restore a streak.
 */
namespace Studio.Game.Tests;

public sealed class LetrixEndingsTest : IDisposable
{
    private readonly LetrixGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Looked up anew each time, because reopening the game replaces the player.
    /// </summary>
    private LetrixStreakState Streak => _game.Player.LetrixStreakState;

    [Fact]
    public async Task A_solved_word_is_rewarded_only_once()
    {
        int gems = _game.Game.Gems;
        _game.Guess(_game.Word.word);
        // The word is solved, but BoardFinished() has not run yet, so the reward is still owed
        // after the restart.
        _game.KillAndReopen();

        Task<IList<Grant>>[] ends = [];
        // Both calls start inside one command before either is awaited, as if the end of the word
        // were reported twice at once. Only the first may grant anything.
        await TestCommand.Create(() => ends = [.. Enumerable.Range(0, 2).Select(_ => _game.Letrix.BoardFinished(_game.Word, true, false))]).Enqueue();
        Assert.Equal([true, false], (await Task.WhenAll(ends)).Select(rewards => rewards.Count > 0));
        _game.KillAndReopen();
        Assert.Empty(await _game.Letrix.BoardFinished(_game.Word, true, false));

        int reward = _game.Player.Tuning.LetrixDailyWinRewards.Grants.Single(g => g.GrantSubjectId == KnownETs.Gems).GrantAmount;
        Assert.Equal((gems + reward, 1, 1), (_game.Game.Gems, Streak.CurrentStreak, _game.Player.LetrixGlobalBoardStats.WordsPlayed));
    }

    [Fact]
    public void A_word_solved_just_before_the_app_was_killed_is_still_rewarded_the_next_day()
    {
        int gems = _game.Game.Gems;
        LetrixBoardEnterCommand.Create(_game.Board, _game.Word.dateOffset).Enqueue();
        _game.Game.Wait(TimeSpan.FromSeconds(30));
        _game.Guess(_game.Word.word);
        _game.KillAndReopen();
        _game.Game.Wait(TimeSpan.FromDays(1));
        // State looks up the word of the current day, so the empty list shows that a new word has
        // begun.
        Assert.Empty(_game.State.Guesses);
        Assert.True(_game.Game.Gems > gems);
        Assert.Single(_game.Player.UnseenPrizes);
        // The best time is the 30 seconds between entering and solving. The day that passed
        // afterwards is not added.
        Assert.Equal((1, 30), (Streak.CurrentStreak, _game.Player.LetrixGlobalBoardStats.PlayTimeBest));
    }

    /// <summary>The player left while an extra guess was offered, and continues in another language.</summary>
    [Fact]
    public void A_word_left_without_remaining_guesses_counts_as_lost_the_next_day()
    {
        _game.Player.LetrixStreakState = new() { CurrentStreak = 3 };
        _game.Lose();
        _game.KillAndReopen();
        _game.Letrix.OverrideLocale = "fr";
        Assert.Empty(_game.State.Guesses);
        // The day is not over and the extra guess could still be taken, so the streak stands for
        // now.
        Assert.Equal(3, Streak.CurrentStreak);

        _game.Game.Wait(TimeSpan.FromDays(1));
        Assert.Empty(_game.State.Guesses);
        // Only the abandoned word counts as played. The French one was looked up but never
        // guessed.
        Assert.Equal((0, 3, 1), (Streak.CurrentStreak, Streak.PrevStreak, _game.Player.LetrixGlobalBoardStats.WordsPlayed));
    }

    [Fact]
    public async Task Switching_languages_on_the_same_day_earns_no_second_reward_and_no_longer_streak()
    {
        _game.Guess(_game.Word.word);
        Assert.NotEmpty(await _game.Letrix.BoardFinished(_game.Word, true, false));
        _game.Letrix.OverrideLocale = "fr";
        _game.Guess(_game.Word.word);
        Assert.Empty(await _game.Letrix.BoardFinished(_game.Word, true, false));
        Assert.Equal(1, Streak.CurrentStreak);

        _game.Game.Wait(TimeSpan.FromDays(1));
        _game.Guess(_game.Word.word);
        Assert.NotEmpty(await _game.Letrix.BoardFinished(_game.Word, true, false));
        Assert.Equal(2, Streak.CurrentStreak);
    }

    [Fact]
    public async Task Losing_a_second_word_on_the_same_day_keeps_the_lost_streak_restorable()
    {
        _game.Player.LetrixStreakState = new() { CurrentStreak = 7, StreakExpiresAfter = Date.FromDateTime(GameTime.Now.Date.AddDays(1), DateType.Local) };
        // The first loss moves 7 to PrevStreak and sets the streak to 0. The second must not
        // overwrite the 7 with that 0.
        foreach (string language in new[] { "en-US", "fr" })
        {
            _game.Letrix.OverrideLocale = language;
            await _game.Letrix.BoardFinished(_game.Word, false, false);
        }

        Assert.Equal((0, 7), (Streak.CurrentStreak, Streak.PrevStreak));
    }

    [Fact]
    public async Task A_quest_word_earns_no_reward_and_does_not_count_in_the_statistics()
    {
        int gems = _game.Game.Gems;
        _game.Guess(_game.Word.word);
        Assert.Empty(await _game.Letrix.BoardFinished(_game.Word, true, isProgressionQuest: true));
        // The word is finished all the same, but the statistics are not even created.
        Assert.Equal((gems, true, null), (_game.Game.Gems, _game.State.Finished, _game.Player.LetrixGlobalBoardStats));
    }

    [Fact]
    public void Statistics_include_solved_and_lost_words()
    {
        // These are a win with the third guess, a loss after one guess, and a win with the fourth.
        Play(95, "crust", "crust", "");
        Play(40, "crust");
        Play(45, "crust", "crust", "crust", "");
        var stats = _game.Player.LetrixGlobalBoardStats;
        // The lost word took just 40 seconds, yet the best time is 45, because only solved words
        // compete for it.
        Assert.Equal((3, 2, 78, 45), (stats.WordsPlayed, stats.WordsCompleted, stats.PlayTimeAvg, stats.PlayTimeBest));
        // The index is the number of guesses minus one, so the wins with three and four guesses
        // are at 2 and 3.
        Assert.Equal([0, 0, 1, 1], stats.CompletedGuessCounts);
        // The loss between the two wins keeps both values at 1.
        Assert.Equal((1, 1), (stats.WinStreak, stats.WinStreakBest));
        // Only one board was played, so its own statistics equal the global ones.
        Assert.Equal(stats, _game.Player.LetrixBoardStates[_game.Board].BoardStats);
    }

    /// <summary>The time counts from opening the word until it is finished. Leaving the screen later adds nothing.</summary>
    [Fact]
    public void Play_time_only_counts_while_an_unfinished_word_is_open()
    {
        var word = _game.Word;
        // Sends the command first and waits afterwards, so each number below is the time that
        // follows its command.
        void Do(Func<int, int, PlayerCommand> command, int wait)
        {
            command(word.gameBoardEtid, word.dateOffset).Enqueue();
            _game.Game.Wait(TimeSpan.FromSeconds(wait));
        }

        Do(LetrixBoardEnterCommand.Create, 10);
        Do(LetrixBoardExitCommand.Create, 100);
        // A second exit without an enter adds nothing. Of all the waits, only the 10 and 5 seconds
        // on an open, unfinished word count, which gives 15000 ms.
        Do(LetrixBoardExitCommand.Create, 100);
        Do(LetrixBoardEnterCommand.Create, 5);
        Do((board, key) => LetrixBoardFinishedCommand.Create(board, key, true), 100);
        Do(LetrixBoardExitCommand.Create, 0);
        Assert.Equal(15000, _game.State.PlayTimeMs);
    }

    [Theory]
    [InlineData(0, 5, false, true, 5, 40)]
    [InlineData(2, 5, false, true, 7, 40)]
    [InlineData(3, 5, true, true, 5, 40)]
    [InlineData(3, 2, true, true, 3, 0)] // the lost streak is no longer than the current one, so it costs nothing
    [InlineData(0, 5, true, true, 5, 40)]
    [InlineData(2, 5, false, false, 0, 0)]
    public async Task Accepting_the_streak_offer_restores_the_lost_streak_and_declining_ends_it(int current, int previous, bool hasLapsed, bool accepted, int kept, int paid)
    {
        // Two days ahead keeps the current streak alive, and three days back makes it lapse.
        var day = GameTime.Now.Date.AddDays(hasLapsed ? -3 : 2);
        _game.Player.LetrixStreakState = new() { CurrentStreak = current, PrevStreak = previous, StreakExpiresAfter = Date.FromDateTime(day, DateType.Local) };
        int gems = _game.Game.Gems;
        Assert.True((await LetrixKeepStreakCommand.Create(accepted, 40).Enqueue()).Successful);
        Assert.Equal((kept, 0, paid), (Streak.CurrentStreak, Streak.PrevStreak, gems - _game.Game.Gems));
    }

    /// <summary>The words found since the streak was lost expire at midnight, but they still count, because the offer was made before.</summary>
    [Fact]
    public async Task Restoring_a_streak_after_midnight_uses_the_length_that_was_offered()
    {
        // Taken before the clock moves. Judged by the later time, the 2 would have lapsed and
        // could not be added to the 8.
        var offeredOn = GameTime.Now;
        _game.Player.LetrixStreakState = new() { CurrentStreak = 2, PrevStreak = 8, StreakExpiresAfter = Date.FromDateTime(offeredOn.Date.AddDays(1), DateType.Local) };
        _game.Game.Wait(TimeSpan.FromDays(1));
        Assert.True((await LetrixKeepStreakCommand.Create(accepted: true, 40, offeredOn).Enqueue()).Successful);
        Assert.Equal(10, Streak.CurrentStreak);
    }

    [Fact]
    public async Task The_shared_text_shows_colored_squares_without_revealing_the_word()
    {
        await LetrixGame.LoadTexts();
        _game.Game.Wait(TimeSpan.FromDays(1));
        var word = _game.Word;
        Assert.Equal("", _game.Letrix.GetShareString(word, "c", html: false));
        // None of the English words of the test contains v, i or d, so this guess gives five black
        // squares.
        _game.Guess("vivid");
        _game.Guess(word.word);
        string text = _game.Letrix.GetShareString(word, "c", html: false);
        Assert.EndsWith($"\n⬛⬛⬛⬛⬛\n🟩🟩🟩🟩🟩\n{GameConstants.AppPageUrl}?src=c", text);
        Assert.Contains("2 guesses", text);
        Assert.DoesNotContain(word.word, text);
    }

    [Fact]
    public async Task Daily_reminders_of_new_words_stop_after_several_days_without_playing()
    {
        await LetrixGame.LoadTexts();
        var feature = ET.Get(KnownETs.FeatureLetrix)!.Components.Feature;
        var gate = feature.Requirements;
        // The requirements are lifted so that they cannot suppress the reminders, and put back at
        // the end because the feature is looked up rather than created here.
        feature.Requirements = null;
        List<double> Plan()
        {
            // A new manager starts without pending notifications, so the result holds only what
            // this call schedules.
            ServiceLocator.LocalNotifs = new LocalNotifManager();
            _game.Letrix.ScheduleLocalNotifications();
            return [.. ServiceLocator.LocalNotifs.PendingNotifications.Select(n => n.TimeOffsetSeconds / 3600.0)];
        }

        // It is noon, and the reminders for new words are sent at 2 p.m.
        Assert.Equal([2, 26, 50, 74, 98], Plan());
        _game.Game.Wait(TimeSpan.FromHours(2));
        // At exactly 2 p.m. today's reminder is no longer planned, so the first one is a whole day
        // away.
        Assert.Equal([24, 48, 72, 96, 120], Plan());
        _game.Game.Wait(TimeSpan.FromDays(5));
        // The home screen looks up the word, which starts it. This doesn't count as playing, so no reminders are scheduled.
        Assert.NotEmpty(_game.Word.word);
        Assert.Empty(Plan());
        feature.Requirements = gate;
    }

    /// <summary>Plays the word of a day. An empty guess stands for the correct word.</summary>
    private void Play(int seconds, params string[] guesses)
    {
        // Kept from the start, so that the guesses and the final report refer to the same word.
        var word = _game.Word;
        LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset).Enqueue();
        _game.Game.Wait(TimeSpan.FromSeconds(seconds));
        foreach (string guess in guesses)
        {
            _game.Guess(guess.Length == 0 ? word.word : guess);
        }

        // This method does not await, so it requires that the task has already completed. The day
        // that follows gives the next call a new word.
        Assert.True(_game.Letrix.BoardFinished(word, _game.Letrix.IsComplete(word), false).IsCompletedSuccessfully);
        _game.Game.Wait(TimeSpan.FromDays(1));
    }
}
