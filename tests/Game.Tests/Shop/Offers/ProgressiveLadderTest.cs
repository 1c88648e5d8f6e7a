/*
 * Checks when a daily offer ladder is open and that each of its steps pays out once. The
 * constructor loads a single ladder of three steps (5 gems, a product, 20 gems) and registers
 * _ladder with ServiceLocator. The tests then move the game clock with SetTime and enqueue claim
 * commands that carry a ladder state, either the current one or an older clone.
 */
namespace Studio.Game.Tests;

public sealed class ProgressiveLadderTest : IDisposable
{
    private const int Product = 5001;

    /// <summary>
    /// This is 1_086_400, the first second of the second ladder, so the claims below work without
    /// setting the time.
    /// </summary>
    private readonly TestDevice _device = TestDevice.Start(time: Second(1_090_000 - 3600));
    private readonly ProgressiveIapManager _ladder = new();

    public ProgressiveLadderTest()
    {
        // Duration and cooldown add up to 86_400 seconds, so ladders start at 1_000_000, 1_086_400
        // and 1_172_800.
        var config = new ProgressiveIapComponent
        {
            StartTimestamp = 1_000_000,
            Duration = 3_600,
            Cooldown = 82_800,
            ItemLists =
            {
                new ProgressiveIapItemList
                {
                    Items = { new ProgressiveIapItem { Rewards = { Gems(5) } }, new ProgressiveIapItem { IapEtid = Product }, new ProgressiveIapItem { Rewards = { Gems(20) } } },
                },
            },
        };
        var content = TestLibrary.Load(
            ("e_resource_gems", new() { EntityTemplateId = KnownETs.Gems, Components = new() { Resource = new() { Storage = ResourceStoragelocation.WalletStorageLocation, MaxValue = 1000 } } }),
            ("e_feature_progressive_iap", new()
            {
                EntityTemplateId = KnownETs.FeatureProgressiveIAP,
                Components = new() { Feature = new(), ProgressiveIap = config },
            }));
        _device.Player.Init(content, GameTime.Now);
        ServiceLocator.ProgressiveIap = _ladder;
    }

    public void Dispose() => _device.Dispose();

    /// <summary>
    /// The next timestamp is the end of an open ladder, or the start of the coming one. The end
    /// itself still counts as open: 1_090_000 is active, 1_090_001 is not.
    /// </summary>
    [Theory]
    [InlineData(1_086_399, false, 1_086_400)]
    [InlineData(1_086_400, true, 1_090_000)]
    [InlineData(1_090_000, true, 1_090_000)]
    [InlineData(1_090_001, false, 1_172_800)]
    [InlineData(999_999, false, 1_000_000)]
    public void The_offer_ladder_is_available_for_one_hour_a_day(long now, bool expected, long next)
    {
        SetTime(now);
        ProgressiveIapManager.GetEventInfo(out bool isActive, out long nextTimestamp);

        Assert.Equal((expected, next), (isActive, nextTimestamp));
    }

    [Fact]
    public void Each_step_is_granted_once_and_a_late_claim_does_not_advance_the_next_ladder()
    {
        Claim();
        Assert.Equal((5, 1), (GemCount, _ladder.GetState(null).Index));

        // The clone keeps the state at index 1 while the ladder moves on. Two claims for that step
        // must advance the index only once.
        var bought = _ladder.GetState(null).Clone();
        Claim();
        ClaimNextProgressiveIapRewardsCommand.Create(bought).Enqueue();
        Assert.Equal((5, 2), (GemCount, _ladder.GetState(null).Index));

        // The ladder expires while the last step is being paid. The step still counts, and the next ladder starts at its first step.
        var last = _ladder.GetState(null).Clone();
        // Ten seconds into the third ladder, which starts at 1_172_800.
        SetTime(1_086_400 + 86_400 + 10);
        ClaimNextProgressiveIapRewardsCommand.Create(last).Enqueue();
        Assert.Equal((25, 0, false), (GemCount, _ladder.GetState(null).Index, _ladder.IsComplete));
        Claim();
        // Paying the same old step again must add nothing: 25 + 5 = 30 gems.
        ClaimNextProgressiveIapRewardsCommand.Create(last).Enqueue();
        Assert.Equal((30, 1), (GemCount, _ladder.GetState(null).Index));
    }

    private int GemCount => _device.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, false);

    private static Grant Gems(int amount) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = amount };

    private static DateTime Second(long unixSeconds) => DateTimeOffset.FromUnixTimeSeconds(unixSeconds).UtcDateTime;

    private void Claim() => ClaimNextProgressiveIapRewardsCommand.Create(_ladder.GetState(null)).Enqueue();

    /// <summary>
    /// Shifts the existing offset by the distance between the wanted time and the current one.
    /// </summary>
    private static void SetTime(long unixSeconds) =>
        ServiceLocator.Time.SetTimeOffset(ServiceLocator.Time.GetTimeOffset() + (Second(unixSeconds) - GameTime.Now));
}
