/*
 * Checks how turns fill the two earnings bars in order and what length a bar without a fixed one
 * gets. The tests feed turns to the command's static method through Play, then read the player's
 * event queue as short strings, where a segment shows its fill before and after and a completed
 * bar shows its offer and payment. The bars live in _content, which the game under test also uses,
 * so a test can lengthen, shorten or add a bar while the player is in the middle of it.
 */
namespace Studio.Game.Tests;

/// <summary>Progress of the earnings bars, without a service.</summary>
public sealed class EarningsBarsTest : IDisposable
{
    /// <summary>
    /// The first bar has a fixed length of 10 turns, so it yields two segments of 5. The second has
    /// -1, so its length is calculated from the advert revenue, with 7 and 23 as the minimum and
    /// default before rounding.
    /// </summary>
    private readonly RewardedAppComponent _content = new()
    {
        ProgressiveLtvBars =
        {
            new RewardedAppProgressiveLtvBar { RewardUsdPennies = 25, RewardedOfferId = 201, TurnsPerBarSegment = 5, TotalTurnsInBar = 10 },
            new RewardedAppProgressiveLtvBar
            {
                RewardUsdPennies = 50, RewardedOfferId = 202, TurnsPerBarSegment = 5, TotalTurnsInBar = -1, DesiredLtvMargin = 0.5f, PercentEffortInBar = 1,
                AccumulatedRewardUsdPenniesForCalculation = -1, MinTurnsForBar = 7, DefaultTurnsForBar = 23,
            },
        },
    };

    private readonly PlayerGame _game;

    public EarningsBarsTest() => _game = new(("e_feature_rewarded_app", new EntityTemplate
    {
        EntityTemplateId = KnownETs.FeatureRewardedApp,
        Components = new() { Feature = new(), RewardedApp = _content },
    }));

    /// <summary>
    /// A queued event holds either a completed bar or a segment, so the segment is only read when
    /// there is no completion. Invariant formatting keeps the decimal point the same in every
    /// culture.
    /// </summary>
    private IEnumerable<string> Events => _game.Player.RewardedProgressiveQueuedEvents.Select(waiting =>
        waiting.RewardedProgressiveLtvCompleted is { } full
            ? $"{full.OfferCompleted} pays {full.RewardUsdPennies}, then {full.NextRewardUsdPennies}"
            : FormattableString.Invariant($"{waiting.RewardedProgressiveLtvIncremented.ProgressFillBefore:0.0}-{waiting.RewardedProgressiveLtvIncremented.ProgressFillNow:0.0}"));

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Each_bar_pays_once_and_the_last_one_stays_full_until_another_is_added()
    {
        Play(10);
        Assert.Equal(["0.0-0.5", "0.5-1.0", "201 pays 25, then 50"], Events);
        await _game.Run(RewardedIncrementProgressiveLtvCommand.Create(3));
        Play(25);
        Assert.Equal(["0.0-0.2", "0.2-0.4", "0.4-0.6", "0.6-0.8", "0.8-1.0", "202 pays 50, then 0"], Events);

        await _game.Run(RewardedAppOfferCelebratedCommand.Create(202));
        await _game.Run(RewardedIncrementProgressiveLtvCommand.Create(6));
        Play(100);
        Assert.Empty(Events);
        Assert.Equal(1, _content.ProgressiveLtvBars[1].GetFill(_game.Player));

        _content.ProgressiveLtvBars.Add(new RewardedAppProgressiveLtvBar { RewardUsdPennies = 75, RewardedOfferId = 203, TurnsPerBarSegment = 5, TotalTurnsInBar = 5 });
        Play(5);
        Assert.Equal(["0.0-1.0", "203 pays 75, then 0"], Events);
    }

    [Fact]
    public void A_bar_shortened_below_its_progress_pays_with_the_next_segment()
    {
        // After 10 of 20 turns the fill is 0.5. With the length cut to 10 the bar is already full,
        // so the next segment runs from 1.0 to 1.0 and the payment follows it.
        _content.ProgressiveLtvBars[0].TotalTurnsInBar = 20;
        Play(10);
        _content.ProgressiveLtvBars[0].TotalTurnsInBar = 10;
        Play(5);
        Assert.Equal(["0.0-0.3", "0.3-0.5", "1.0-1.0", "201 pays 25, then 50"], Events);
    }

    /// <summary>Together, the two bars pay 75 cents. That is half of what adverts are expected to earn in that time.</summary>
    [Theory]
    [InlineData(0, 0, 25, "default")]
    [InlineData(0, 500, 300, "dynamic")]
    [InlineData(1, 480, 105, "dynamic")]
    [InlineData(2, 500, 10, "min")]
    public void The_length_of_a_bar_depends_on_the_advert_revenue(double earned, int eachTurn, int turns, string kind)
    {
        _game.Player.LifetimeAdsRevDollars = earned;
        // The target is 75 / 0.5 = 150 pennies. At 500 milli-pennies a turn that takes 300 turns.
        // With 1 dollar earned, 50,000 / 480 is about 104.2, rounded up to 105. With 2 dollars the
        // target is passed, so the minimum of 7 becomes 10, just as the default of 23 becomes 25.
        _game.Player.RewardedProgressivePeriodicLtvMilliPennies.Add(Enumerable.Repeat(eachTurn, 8));
        Play(10);
        Assert.Equal(turns, _content.ProgressiveLtvBars[1].GetLength(_game.Player));
        Assert.Equal(kind, _game.Counted.Last(told => told.Action == StatsAction.progressive_ltv_new_bar).Props[StatsProp.type]);
    }

    private void Play(int turns)
    {
        for (int i = 0; i < turns; i++)
        {
            RewardedIncrementProgressiveLtvCommand.IncrementProgressiveLtv(_game.Player, _game.Now);
        }
    }
}
