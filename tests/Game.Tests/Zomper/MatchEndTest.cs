/*
 * Checks what the end of a match does to statistics, win streaks, rewards, achievements and the
 * list of finished matches. The tests start a match through SensiblePlayer and mostly drive its
 * handler directly: SubmitPlayerTurn takes the player's score and the bot's, and ProcessMatchEnd
 * then settles the result and returns the outcome. Tests that read achievement scores must call
 * BeginAchievements before the match. Each case has its own ShippedGame, so the counts start from
 * the PlayerStats that the test sets.
 */
namespace Studio.Game.Tests;

public sealed class MatchEndTest : IDisposable
{
    /// <summary>The achievement for the number of matches played.</summary>
    private const int Matches = 165074;

    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Submitting_a_turn_twice_plays_it_once_and_ending_a_match_twice_pays_once()
    {
        var player = await SensiblePlayer.StartMatch();
        var handler = player.Handler;
        await handler.SetTurnStatus(PlayerTurnStatus.StartTurn);
        // Both calls start before either is awaited, like a double tap. Only one pair of turns may
        // be recorded.
        await Task.WhenAll(handler.SubmitPlayerTurn(5000, [], 100), handler.SubmitPlayerTurn(5000, [], 100));
        Assert.Equal([5000, 100], handler.GameState.Turns.Select(t => t.Score));
        Assert.True(handler.IsMatchComplete);

        var ends = await Task.WhenAll(handler.ProcessMatchEnd(), handler.ProcessMatchEnd());
        // WhenAll keeps the order of the calls: the first one settles the match, and the second is
        // told that it is viewing a match already resolved.
        Assert.Equal([false, true], ends.Select(e => e.isViewingResolvedMatch));
        Assert.Equal(103, _game.Gems);
        Assert.Equal((1, 1, 1), (_game.Player.PlayerStats.GamesPlayed, _game.Player.PlayerStats.GamesWon, _game.Player.PlayerStats.CurrentWinStreak));
    }

    [Theory]
    [InlineData(5000, 5000, MatchEndSummary.Outcome.Draw, 0, 4)]
    [InlineData(4000, 5000, MatchEndSummary.Outcome.Lost, 1, 0)]
    [InlineData(5050, 5000, MatchEndSummary.Outcome.Won, 0, 5)]
    public async Task A_draw_keeps_the_win_streak_and_a_loss_ends_it(int mine, int theirs, MatchEndSummary.Outcome outcome, int lost, int streak)
    {
        _game.Player.PlayerStats = new() { GamesPlayed = 3, CurrentWinStreak = 4, AverageScore = 200 };
        var handler = (await SensiblePlayer.StartMatch()).Handler;
        await handler.SubmitPlayerTurn(mine, [], theirs);
        Assert.Equal(outcome, (await handler.ProcessMatchEnd()).outcome);

        var stats = _game.Player.PlayerStats;
        // The old streak of 4 moves to PrevWinStreak only on a loss; otherwise that stays 0, hence
        // lost * 4.
        Assert.Equal((lost, streak, lost * 4), (stats.GamesLost, stats.CurrentWinStreak, stats.PrevWinStreak));
        // Three earlier games averaging 200 contribute 600, and this match is the fourth: 5050
        // gives 5650 / 4 = 1412.5, which Math.Round takes to the even 1412.
        Assert.Equal((int)Math.Round((mine + 600) / 4.0), stats.AverageScore);
    }

    [Fact]
    public async Task A_turn_and_the_bot_turn_after_it_are_saved_together()
    {
        var handler = (await SensiblePlayer.StartMatch()).Handler;
        int saved = _game.Player.SaveVersion;
        // With -1 the test gives no score for the bot, and the bot still takes its turn, as the
        // count of 2 shows.
        await handler.SubmitPlayerTurn(400, [], -1);
        // A single step of SaveVersion for two turns means that no save holds the player's turn
        // without the bot's answer.
        Assert.Equal((saved + 1, 2, PlayerTurnStatus.RoundOver), (_game.Player.SaveVersion, handler.GameState.Turns.Count, handler.PlayerTurnState.Status));
    }

    [Fact]
    public async Task Giving_up_a_match_is_a_loss_without_rewards_or_achievement_progress()
    {
        _game.Player.PlayerStats = new() { GamesPlayed = 60 };
        await BeginAchievements();
        var end = await (await SensiblePlayer.StartMatch()).GiveUp(afterTurns: 1);
        Assert.Equal((MatchEndSummary.Outcome.Lost, false, 1, 0), (end.outcome, end.HasGrants, _game.Player.PlayerStats.GamesLost, Score(Matches)));

        // A match played to its end raises the score to 1, which proves that the achievements were
        // running and the 0 above came from giving up.
        await (await SensiblePlayer.StartMatch()).PlayMatch();
        Assert.Equal(1, Score(Matches));
    }

    /// <summary>
    /// Only ordinary matches count for win streaks. Matches that are just played for points have no winner, and events have their own goals.
    /// </summary>
    [Theory]
    [InlineData(LocalMatchType.Bot, "classic", 1, 1, 1, 3)]
    [InlineData(LocalMatchType.Practice, "classic", 0, 1, 1, 0)]
    [InlineData(LocalMatchType.SoloChallenge, SoloChallengeManager.MatchId, 0, 1, 1, 0)]
    [InlineData(LocalMatchType.RankingChallenge, RankingChallengeManager.MatchId, 0, 1, 0, 0)]
    [InlineData(LocalMatchType.DuelJourney, DuelJourneyManager.MatchId, 0, 0, 0, 0)]
    public async Task The_match_type_determines_which_statistics_and_achievements_count(LocalMatchType type, string mode, int games, int matches, int wins, int streak)
    {
        const int Wins = 165086, Streak = 165085;
        _game.Player.PlayerStats = new() { GamesPlayed = 60, CurrentWinStreak = 2 };
        await BeginAchievements();
        // The solo challenge needs an objective in progress for today; the state is set for every
        // type to keep the setup the same.
        _game.Player.SoloChallengeState = new() { CurrentObjectiveId = 1, DailyCycleDayIndex = SoloChallengeManager.Today, Status = SoloChallengeStatus.SoloChallengeInProgress };
        var handler = (await SensiblePlayer.StartMatch(type, mode, mode)).Handler;
        // The modes need different numbers of turns to finish, so the loop plays until the match
        // is complete and stops after ten so that a match without end fails.
        for (int turn = 0; turn < 10 && !handler.IsMatchComplete; turn++)
        {
            await handler.SetTurnStatus(PlayerTurnStatus.StartTurn);
            await handler.SubmitPlayerTurn(5000, [], 100);
        }

        Assert.Equal(MatchEndSummary.Outcome.Won, (await handler.ProcessMatchEnd()).outcome);
        // The expected games are added to the 60 already played. Only the ordinary match extends
        // the streak of 2, so only there does the streak achievement reach 3.
        Assert.Equal((60 + games, matches, wins, streak), (_game.Player.PlayerStats.GamesPlayed, Score(Matches), Score(Wins), Score(Streak)));
        Assert.Empty(_game.Log.Errors);
    }

    [Fact]
    public async Task Only_the_latest_twenty_finished_bot_matches_are_kept()
    {
        for (int i = 0; i < 22; i++)
        {
            // Match 0 is a practice match, to show that the limit counts bot matches only.
            var type = i == 0 ? LocalMatchType.Practice : LocalMatchType.Bot;
            var handler = (await SensiblePlayer.StartMatch(type, id: $"{i}")).Handler;
            await handler.SubmitPlayerTurn(5000, [], 0);
            await handler.ProcessMatchEnd();
        }

        // Of the bot matches 1 to 21, the oldest is dropped and 2 to 21 remain. With the practice
        // match that makes 21 stored matches.
        Assert.Equal([0, .. Enumerable.Range(2, 20)], _game.Player.ResolvedMatches.Select(int.Parse));
        Assert.Equal(21, _game.Player.LocalMatches.Count);
    }

    private static async Task BeginAchievements()
    {
        // The clock takes nanoseconds as text, so nine zeros are appended to the Unix seconds. It
        // is synchronized before the achievements are initialized and updated.
        ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.ToUnixTime()}000000000");
        ServiceLocator.Achievements.Init();
        ServiceLocator.Achievements.SetNewDay(true);
        await ServiceLocator.Achievements.DoUpdate();
    }

    /// <summary>
    /// An achievement without a state yet counts as 0, so tests can compare scores that were never
    /// raised.
    /// </summary>
    private int Score(int achievement) => _game.Player.AchievementStates.GetValueOrDefault(achievement)?.Score ?? 0;
}
