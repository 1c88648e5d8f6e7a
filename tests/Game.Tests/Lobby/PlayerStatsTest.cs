/*
 * Feeds chosen statistics to the statistics screen and compares its bars, labels and counts, then
 * checks how a streak is matched to a tier. Open stores the statistics in the player's state and
 * creates the view directly, without navigating to it.
 */
namespace Studio.Game.Tests;

/// <summary>The player's statistics are consistent.</summary>
public sealed class PlayerStatsTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// In the second case 10 - 6 - 3 leaves 1 tie, so the tied bar reaches (6 + 1) / 10 = 0.7,
    /// behind the won bar at 0.6. Rates are rounded: 1 of 8 is 12.5 and shows 12%, 3 of 8 is 37.5
    /// and shows 38%. With no matches, everything is 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, false, 0, 0, "0%")]
    [InlineData(10, 6, 3, 7, true, 0.6f, 0.7f, "70%")]
    [InlineData(8, 3, 5, 1, false, 0.375f, 0.375f, "12%")]
    [InlineData(8, 8, 0, 3, false, 1, 1, "38%")]
    public void The_statistics_show_the_shares_of_wins_ties_and_yatzys(int played, int won, int lost, int perfect, bool hasTies, float wonFill, float tiedFill, string rate)
    {
        var screen = Open(new() { GamesPlayed = played, GamesWon = won, GamesLost = lost, NumYatzys = perfect });
        Assert.Equal((wonFill, tiedFill, rate), (screen.GameWonFill.Fill, screen.GameTiedFill.Fill, screen.YatzyRateLabel.Text));
        Assert.All(screen.TiedObjects, part => Assert.Equal(hasTies, part.ActiveSelf));
        Assert.Equal(played > 0, screen.GameLostFill.SceneObject.ActiveSelf);
    }

    [Fact]
    public void The_statistics_show_a_count_for_each_combination()
    {
        var stats = new PlayerStatistics { SuperScoreCounts = { [(int)ZomperScoreType.SixKind] = 3, [(int)ZomperScoreType.FourKindPair] = 1200 } };
        var counts = Open(stats).SuperScoreCounts.ToDictionary(item => item.Type, item => item.AmtLabel.Text);
        // Types below FourKind have no entry on the screen. The others are listed even if their
        // count is missing, as "0".
        Assert.Equal(Enum.GetValues<ZomperScoreType>().Where(type => type >= ZomperScoreType.FourKind).Order(), counts.Keys.Order());
        Assert.Equal(("3", "1,200", "0"), (counts[ZomperScoreType.SixKind], counts[ZomperScoreType.FourKindPair], counts[ZomperScoreType.Straight]));
    }

    /// <summary>
    /// A streak of 5 fits both tiers and gets the later one. The second tier has no MaxStreak, so
    /// 12 fits it too. 0 is below each MinStreak and gives "empty".
    /// </summary>
    [Theory]
    [InlineData(0, "empty")]
    [InlineData(4, "small")]
    [InlineData(5, "large")]
    [InlineData(12, "large")]
    public void When_streak_tiers_overlap_the_last_one_applies(int streak, string expected)
    {
        var tuning = new KeepStreakTuning
        {
            Costs =
            {
                new KeepStreakCost { MinStreak = 1, MaxStreak = 5, StreakStateSwitch = "small" },
                new KeepStreakCost { MinStreak = 5, StreakStateSwitch = "large" },
            },
        };
        Assert.Equal(expected, tuning.GetState(streak));
    }

    private PlayerStatsScreenView Open(PlayerStatistics stats) => _game.Do(() =>
    {
        // Must be set before Init and OnShowing, which fill the view.
        GameState.Player.PlayerStats = stats;
        var screen = _game.Engine.Layouts.Create<PlayerStatsScreenView>("UI/PlayerStats/PlayerStatsScreenView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.PlayerStatsScreenViewId);
        screen.OnShowing(back: false);
        return screen;
    });
}
