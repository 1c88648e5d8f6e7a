namespace Studio.Game.Tests;

public sealed class LetrixEndingsTest : IDisposable
{
    private readonly LetrixGame _game = new();

    public void Dispose() => _game.Dispose();

    private LetrixStreakState Streak => _game.Player.LetrixStreakState;

    [Fact]
    public async Task A_found_word_is_rewarded_once_however_often_its_end_comes()
    {
        int gems = _game.Game.Gems;
        _game.Guess(_game.Word.word);
        _game.KillAndReopen();

        Task<IList<Grant>>[] ends = [];
        await TestCommand.Create(() => ends = [.. Enumerable.Range(0, 2).Select(_ => _game.Letrix.BoardFinished(_game.Word, true, false))]).Enqueue();
        Assert.Equal([true, false], (await Task.WhenAll(ends)).Select(rewards => rewards.Count > 0));
        _game.KillAndReopen();
        Assert.Empty(await _game.Letrix.BoardFinished(_game.Word, true, false));

        int reward = _game.Player.Tuning.LetrixDailyWinRewards.Grants.Single(g => g.GrantSubjectId == KnownETs.Gems).GrantAmount;
        Assert.Equal((gems + reward, 1, 1), (_game.Game.Gems, Streak.CurrentStreak, _game.Player.LetrixGlobalBoardStats.WordsPlayed));
    }

    [Fact]
    public void A_word_that_was_found_when_the_app_was_closed_is_not_lost_the_next_day()
    {
        int gems = _game.Game.Gems;
        LetrixBoardEnterCommand.Create(_game.Board, _game.Word.dateOffset).Enqueue();
        _game.Game.Wait(TimeSpan.FromSeconds(30));
        _game.Guess(_game.Word.word);
        _game.KillAndReopen();
        _game.Game.Wait(TimeSpan.FromDays(1));
        Assert.Empty(_game.State.Guesses);
        Assert.True(_game.Game.Gems > gems);
        Assert.Single(_game.Player.UnseenPrizes);
        Assert.Equal((1, 30), (Streak.CurrentStreak, _game.Player.LetrixGlobalBoardStats.PlayTimeBest));
    }

    /// <summary>The player left while an extra guess was offered, and continues in another language.</summary>
    [Fact]
    public void A_word_that_was_left_without_a_guess_is_lost_the_next_day()
    {
        _game.Player.LetrixStreakState = new() { CurrentStreak = 3 };
        _game.Lose();
        _game.KillAndReopen();
        _game.Letrix.OverrideLocale = "fr";
        Assert.Empty(_game.State.Guesses);
        Assert.Equal(3, Streak.CurrentStreak);

        _game.Game.Wait(TimeSpan.FromDays(1));
        Assert.Empty(_game.State.Guesses);
        Assert.Equal((0, 3, 1), (Streak.CurrentStreak, Streak.PrevStreak, _game.Player.LetrixGlobalBoardStats.WordsPlayed));
    }

    [Fact]
    public async Task A_change_of_language_brings_neither_a_second_reward_nor_a_longer_streak_on_one_day()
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
    public async Task A_second_word_that_is_lost_on_the_same_day_leaves_the_streak_that_can_be_bought_back()
    {
        _game.Player.LetrixStreakState = new() { CurrentStreak = 7, StreakExpiresAfter = Date.FromDateTime(GameTime.Now.Date.AddDays(1), DateType.Local) };
        foreach (string language in new[] { "en-US", "fr" })
        {
            _game.Letrix.OverrideLocale = language;
            await _game.Letrix.BoardFinished(_game.Word, false, false);
        }

        Assert.Equal((0, 7), (Streak.CurrentStreak, Streak.PrevStreak));
    }

    [Fact]
    public async Task A_word_of_a_quest_counts_nowhere()
    {
        int gems = _game.Game.Gems;
        _game.Guess(_game.Word.word);
        Assert.Empty(await _game.Letrix.BoardFinished(_game.Word, true, isProgressionQuest: true));
        Assert.Equal((gems, true, null), (_game.Game.Gems, _game.State.Finished, _game.Player.LetrixGlobalBoardStats));
    }

    [Fact]
    public void Statistics_follow_found_and_lost_words()
    {
        Play(95, "crust", "crust", "");
        Play(40, "crust");
        Play(45, "crust", "crust", "crust", "");
        var stats = _game.Player.LetrixGlobalBoardStats;
        Assert.Equal((3, 2, 78, 45), (stats.WordsPlayed, stats.WordsCompleted, stats.PlayTimeAvg, stats.PlayTimeBest));
        Assert.Equal([0, 0, 1, 1], stats.CompletedGuessCounts);
        Assert.Equal((1, 1), (stats.WinStreak, stats.WinStreakBest));
        Assert.Equal(stats, _game.Player.LetrixBoardStates[_game.Board].BoardStats);
    }

    /// <summary>The time counts from opening the word until it is finished. Leaving the screen later adds nothing.</summary>
    [Fact]
    public void Only_time_on_the_word_counts()
    {
        var word = _game.Word;
        void Do(Func<int, int, PlayerCommand> command, int wait)
        {
            command(word.gameBoardEtid, word.dateOffset).Enqueue();
            _game.Game.Wait(TimeSpan.FromSeconds(wait));
        }

        Do(LetrixBoardEnterCommand.Create, 10);
        Do(LetrixBoardExitCommand.Create, 100);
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
    public async Task A_lost_streak_can_be_kept(int current, int previous, bool hasLapsed, bool accepted, int kept, int paid)
    {
        var day = GameTime.Now.Date.AddDays(hasLapsed ? -3 : 2);
        _game.Player.LetrixStreakState = new() { CurrentStreak = current, PrevStreak = previous, StreakExpiresAfter = Date.FromDateTime(day, DateType.Local) };
        int gems = _game.Game.Gems;
        Assert.True((await LetrixKeepStreakCommand.Create(accepted, 40).Enqueue()).Successful);
        Assert.Equal((kept, 0, paid), (Streak.CurrentStreak, Streak.PrevStreak, gems - _game.Game.Gems));
    }

    /// <summary>The words found since the streak was lost expire at midnight, but they still count, because the offer was made before.</summary>
    [Fact]
    public async Task A_streak_is_kept_as_it_was_offered_though_the_day_has_changed()
    {
        var offeredOn = GameTime.Now;
        _game.Player.LetrixStreakState = new() { CurrentStreak = 2, PrevStreak = 8, StreakExpiresAfter = Date.FromDateTime(offeredOn.Date.AddDays(1), DateType.Local) };
        _game.Game.Wait(TimeSpan.FromDays(1));
        Assert.True((await LetrixKeepStreakCommand.Create(accepted: true, 40, offeredOn).Enqueue()).Successful);
        Assert.Equal(10, Streak.CurrentStreak);
    }

    [Fact]
    public async Task The_shared_text_shows_squares_and_no_word()
    {
        await LetrixGame.LoadTexts();
        _game.Game.Wait(TimeSpan.FromDays(1));
        var word = _game.Word;
        Assert.Equal("", _game.Letrix.GetShareString(word, "c", html: false));
        _game.Guess("vivid");
        _game.Guess(word.word);
        string text = _game.Letrix.GetShareString(word, "c", html: false);
        Assert.EndsWith($"\n⬛⬛⬛⬛⬛\n🟩🟩🟩🟩🟩\n{GameConstants.AppPageUrl}?src=c", text);
        Assert.Contains("2 guesses", text);
        Assert.DoesNotContain(word.word, text);
    }

    [Fact]
    public async Task Reminders_come_at_the_hour_of_the_new_word_until_the_player_has_gone()
    {
        await LetrixGame.LoadTexts();
        var feature = ET.Get(KnownETs.FeatureLetrix)!.Components.Feature;
        var gate = feature.Requirements;
        feature.Requirements = null;
        List<double> Plan()
        {
            ServiceLocator.LocalNotifs = new LocalNotifManager();
            _game.Letrix.ScheduleLocalNotifications();
            return [.. ServiceLocator.LocalNotifs.PendingNotifications.Select(n => n.TimeOffsetSeconds / 3600.0)];
        }

        // It is noon, and the reminders for new words are sent at 2 p.m.
        Assert.Equal([2, 26, 50, 74, 98], Plan());
        _game.Game.Wait(TimeSpan.FromHours(2));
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
        var word = _game.Word;
        LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset).Enqueue();
        _game.Game.Wait(TimeSpan.FromSeconds(seconds));
        foreach (string guess in guesses)
        {
            _game.Guess(guess.Length == 0 ? word.word : guess);
        }

        Assert.True(_game.Letrix.BoardFinished(word, _game.Letrix.IsComplete(word), false).IsCompletedSuccessfully);
        _game.Game.Wait(TimeSpan.FromDays(1));
    }
}
