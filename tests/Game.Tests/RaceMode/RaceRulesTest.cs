using Google.Protobuf.WellKnownTypes;
using static Studio.Game.RaceModeState;

namespace Studio.Game.Tests;

/// <summary>How a race depends on the clock, and what its commands pay.</summary>
public sealed class RaceRulesTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public RaceRulesTest() => _game.Player.PlayerStats = new() { GamesPlayed = 60 };

    private static RaceModeState Race => RaceModeManager.GetState();

    public void Dispose() => _game.Dispose();

    /// <summary>The fastest rival needs three hours for each of the four points. The first rival's id adds eight minutes.</summary>
    [Theory]
    [InlineData(0, 0, RoundState.Active, new[] { 0, 0, 0, 0 }, 0)]
    [InlineData(0, 6.1, RoundState.Active, new[] { 1, 0, 2, 1 }, 3)]
    [InlineData(2, 6.1, RoundState.Active, new[] { 1, 0, 2, 1 }, 0)]
    [InlineData(3, 12.1, RoundState.Active, new[] { 1, 0, 3, 2 }, 0)]
    [InlineData(3, 12.2, RoundState.OverLost, new[] { 1, 0, 4, 2 }, 1)]
    [InlineData(4, 18.9, RoundState.OverWon, new[] { 1, 0, 3, 2 }, 0)]
    [InlineData(4, 19 + (24 * 6) + 0.1, RoundState.NotStarted, new[] { 1, 0, 4, 2 }, 0)]
    [InlineData(0, -24, RoundState.Active, new[] { 0, 0, 0, 0 }, 0)]
    public void Rival_scores_and_the_race_result_follow_from_the_elapsed_time(int score, double hours, RoundState expected, int[] rivals, int place)
    {
        _game.Player.RaceModeState = new()
        {
            TierIndex = 2,
            Score = score,
            BotIds = { 12345678, 1100, 1030, 1049 },
            StartedAt = Timestamp.FromDateTime(GameTime.Now.AddHours(-hours)),
            EndsAt = Timestamp.FromDateTime(GameTime.Now.AddHours(19 - hours)),
        };
        Assert.Equal((expected, place), (Race.GetRoundState(), Race.GetCurrentRank(_game.Player.Id)));
        Assert.Equal(rivals, Race.GetBotScores());
        Assert.Equal(1030, Race.WinningBotId);
    }

    [Fact]
    public async Task Prizes_are_paid_once_and_only_to_winners()
    {
        int gems = _game.Gems;
        await Claim();
        await Score(1);
        Assert.Equal((gems, 0), (_game.Gems, Race.Score));

        // A second start changes nothing. A match without a point doesn't reduce the score.
        await Start();
        await Score(1);
        await Start();
        await Score(0);
        Assert.Equal((1, 1), (Race.PrevScore, Race.Score));
        await Claim();
        Assert.Equal((gems, 0, 1), (_game.Gems, Race.TierIndex, Race.Score));
        await Score(1);
        await Score(1);
        Assert.Equal((RoundState.OverWon, 2), (Race.GetRoundState(), Race.Score));
        await Start();
        await Claim();
        await Claim();
        Assert.Equal((gems + 3, 1, RoundState.NotStarted), (_game.Gems, Race.TierIndex, Race.GetRoundState()));

        // A win after the end of the round doesn't count, and the same round starts again.
        await Start();
        await Score(1);
        _game.Wait(TimeSpan.FromHours(10));
        await Score(5);
        Assert.Equal((RoundState.OverLost, 1), (Race.GetRoundState(), Race.Score));
        await Claim();
        await Start();
        Assert.Equal((gems + 3, 1, RoundState.Active), (_game.Gems, Race.TierIndex, Race.GetRoundState()));

        // After the last prize, the first one follows again.
        _game.Player.RaceModeState.TierIndex = 4;
        await Score(6);
        await Claim();
        Assert.Equal((gems + 10, 0), (_game.Gems, Race.TierIndex));
    }

    /// <summary>Another race started three weeks ago. It is open for one day each week.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(23.9, 0)]
    [InlineData(24.1, 1)]
    [InlineData(-0.1, 1)]
    public async Task A_started_race_keeps_its_configuration_when_a_scheduled_race_opens_or_closes(double hours, int expected)
    {
        var configs = ET.Get(KnownETs.FeatureRaceMode)!.Components.RaceMode.Configs;
        configs.Insert(0, configs[0].Clone());
        configs[0].Schedule = new() { StartTime = (long)GameTime.Now.AddHours(-hours).AddDays(-21).ToUnixTime(), Duration = 86400, RecurDuration = 7 * 86400 };
        Assert.Equal(expected, Race.ConfigIndex);
        await Start();
        _game.Wait(TimeSpan.FromHours(1));
        Assert.Equal(expected, Race.ConfigIndex);
        Assert.Equal(RoundState.Active, Race.GetRoundState());
    }

    private static async Task Start() => await RaceModeStartRoundCommand.Create().Enqueue();

    private static async Task Score(int points) => await RaceModeScoreCommand.Create(points).Enqueue();

    private static async Task Claim() => await RaceModeClaimRewardsCommand.Create().Enqueue();
}
