namespace Studio.Game.Tests;

/// <summary>Plays the numbers of docs/balance.md through.</summary>
public sealed class BalanceTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Gems_and_levels_stay_in_their_bands_over_a_thousand_matches()
    {
        // A day, a week and a month of a regular player, and four months.
        var expected = new Dictionary<int, (int Level, int Gems)> { [8] = (4, 130), [56] = (9, 240), [240] = (18, 600), [1000] = (37, 2000) };
        var tuning = _game.MatchTuning("classic");
        var stats = _game.Player.PlayerStats = new PlayerStatistics();
        for (int played = 1; played <= 1000; played++)
        {
            var match = new MatchGameState { MatchId = $"match-{played}", Mode = "classic", BotDifficultyEtid = tuning.BotDifficultyEtid };
            bool isWon = !match.GetBotShouldWin(out _);
            _game.Give(isWon ? tuning.WinRewards : tuning.LoseRewards);
            TakeLevelRewards();
            stats.GamesPlayed = stats.BotGamesPlayed = played;
            stats.BotGamesWon += isWon ? 1 : 0;
            if (expected.TryGetValue(played, out var have))
            {
                Assert.InRange(_game.Player.PlayerLevel, have.Level - 1, have.Level + 1);
                Assert.InRange(_game.Gems, have.Gems * 0.9, have.Gems * 1.1);
            }
        }

        Assert.InRange(stats.BotGamesWon, 540, 560);
    }

    [Fact]
    public void A_player_reaches_the_goal_in_about_nine_turns()
    {
        int goal = _game.MatchTuning("classic").ScoreWinGoal;
        double average = Enumerable.Range(0, 2000).Average(_ => PlayTurn());
        Assert.InRange(goal / average, 8, 10);
    }

    private void TakeLevelRewards()
    {
        if (_game.Player.LevelState.TryGetValue(KnownETs.FeaturePlayerLevel, out var state))
        {
            Grant[] rewards = [.. state.UnseenGrants];
            state.UnseenGrants.Clear();
            _game.Give(rewards);
        }
    }

    /// <summary>Sets every scoring die aside and banks 300 points when three dice or fewer are left. The first roll never busts.</summary>
    private int PlayTurn()
    {
        int total = 0;
        int left = 6;
        while (total < 300 || left > 3)
        {
            int[] dice = [.. Enumerable.Range(0, left).Select(_ => _game.App.Random.Next(1, 7))];
            var scores = ServiceLocator.Zomper.GetScoresForDice(dice, out _);
            if (scores.Count > 0)
            {
                total += ServiceLocator.Zomper.GetTotalScore(scores);
                left -= scores.Sum(s => s.Dice.Count);
                left = left == 0 ? 6 : left;
            }
            else if (left < 6)
            {
                return 0;
            }
        }

        return total;
    }
}
