namespace Studio.Game;

/// <summary>
/// The events that go on beside all else that is played: each match counts, for goals that every player reaches alone, or against others.
/// There is always one.
/// </summary>
public sealed partial class WeekEventManager : PrizeDesk
{
    public WeekEventManager() => Prizes = new(FindEnded, Settle);

    /// <summary>What events have won that have ended.</summary>
    public EventPrizes Prizes { get; }

    /// <summary>The one that runs, else the one that comes next.</summary>
    public static EventInstance? Current => ServiceLocator.Events.GetActiveEvents().Find(IsOfWeek) ?? ServiceLocator.Events.GetUpcomingEvents().Find(IsOfWeek);

    /// <summary>The number of chests that wait for the player.</summary>
    public override int Count => Prizes.Count + (HasReachedStep ? 1 : 0);

    public override int Ended => Prizes.Ended;

    private static bool HasReachedStep => Current is { HasStarted: true } timed && FindReachedSteps(timed).Any();

    public override Task Look() => Prizes.Look();

    /// <summary>The prizes that the player's points have reached and that were not paid yet, where each player plays alone.</summary>
    public static IEnumerable<EventRewardTier> FindReachedSteps(EventInstance timed) => timed.Configuration.Scope.IsSolo
        ? timed.Configuration.Rewards.PrizeTiers.Skip(GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(timed.UniqueId)).TakeWhile(tier => GameEventManager.GetScore(timed) >= tier.EndThreshold)
        : [];

    /// <summary>The prize that the player is on the way to, where each player plays alone; the last one for who has them all.</summary>
    public static EventRewardTier? FindNextStep(EventInstance timed)
    {
        var steps = timed.Configuration.Rewards.PrizeTiers;
        return steps.ElementAtOrDefault(Math.Min(GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(timed.UniqueId), steps.Count - 1));
    }

    internal static bool IsOfWeek(EventInstance timed) => !timed.Configuration.IsForTeams && timed.Configuration.Scope.Type is EventType.Solo or EventType.Global;

    /// <summary>How a prize is shown.</summary>
    /// <param name="place">Counted from 1; 0 where each player plays alone.</param>
    internal static PaidPrize Show(EventInstance timed, EventRewardTier tier, int place) =>
        new() { EventId = timed.UniqueId, EventIcon = EventHudButton.GetIcon(timed), EventName = EventHudButton.GetName(timed), Chest = tier.ChestType, Rank = place };

    /// <summary>A goal that is reached pays at once, the other events when they are over.</summary>
    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        if (!HasReachedStep)
        {
            await Prizes.HandOut(isPlayerHere);
            return Prizes.Count == 0;
        }

        var events = ServiceLocator.Events;
        await events.SendPoints();
        bool isPaid = (await events.CheckForClaimableThresholdRewards()).Count > 0;
        await events.Unseen.HandOut(isPlayerHere);
        return isPaid;
    }

    protected override Task PayAllEnded() => Prizes.PayEnded();

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: false);

    private static async Task<EventPrize?> Settle(EventInstance timed)
    {
        if (await ServiceLocator.Events.Service.BeginClaimEvent(timed.UniqueId) is not { Successful: true } reply)
        {
            return null;
        }

        bool isSolo = timed.Configuration.Scope.IsSolo;
        var tier = isSolo ? FindReachedSteps(timed).LastOrDefault() : reply.RewardTier;
        return new()
        {
            Event = timed,
            Collect = () => Collect(timed, isSolo ? FindReachedSteps(timed).SelectMany(step => step.Rewards) : tier?.Rewards ?? []),
            Shown = tier is null ? null : Show(timed, tier, isSolo ? 0 : reply.Rank + 1),
        };
    }

    /// <summary>The player's own record knows which steps were paid: the services may have noted one that a killed game never paid.</summary>
    private static async Task<IReadOnlyList<Grant>> Collect(EventInstance timed, IEnumerable<Grant> rewards)
    {
        var paid = await LogEventRewardClaimedCommand.Create(timed.UniqueId, rewards).Enqueue();
        GameEventManager.LogRewardClaimed(timed);
        return paid.Given;
    }
}
