namespace Studio.Game;

/// <summary>
/// Manages the weekly events, in which all normal matches count. Players either reach goals on their own (solo events) or compete with others. There
/// is always a running or upcoming event.
/// </summary>
public sealed partial class WeekEventManager : PrizeDesk
{
    public WeekEventManager() => Prizes = new(FindEnded, Settle);

    /// <summary>The prizes of events that have ended.</summary>
    public EventPrizes Prizes { get; }

    /// <summary>The running event, or the next one if there is none.</summary>
    public static EventInstance? Current => ServiceLocator.Events.GetActiveEvents().Find(IsOfWeek) ?? ServiceLocator.Events.GetUpcomingEvents().Find(IsOfWeek);

    /// <summary>The number of pending chests.</summary>
    public override int Count => Prizes.Count + (HasReachedStep ? 1 : 0);

    public override int Ended => Prizes.Ended;

    private static bool HasReachedStep => Current is { HasStarted: true } timed && FindReachedSteps(timed).Any();

    public override Task Look() => Prizes.Look();

    /// <summary>Returns the prizes in a solo event that the player has reached but not received.</summary>
    public static IEnumerable<EventRewardTier> FindReachedSteps(EventInstance timed) => timed.Configuration.Scope.IsSolo
        ? timed.Configuration.Rewards.PrizeTiers.Skip(GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(timed.UniqueId)).TakeWhile(tier => GameEventManager.GetScore(timed) >= tier.EndThreshold)
        : [];

    /// <summary>Returns the next prize in a solo event. If the player has received all of them, returns the last one.</summary>
    public static EventRewardTier? FindNextStep(EventInstance timed)
    {
        var steps = timed.Configuration.Rewards.PrizeTiers;
        return steps.ElementAtOrDefault(Math.Min(GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(timed.UniqueId), steps.Count - 1));
    }

    internal static bool IsOfWeek(EventInstance timed) => !timed.Configuration.IsForTeams && timed.Configuration.Scope.Type is EventType.Solo or EventType.Global;

    /// <summary>Creates the data for showing a prize.</summary>
    /// <param name="place">The player's place, from 1. 0 in solo events.</param>
    internal static PaidPrize Show(EventInstance timed, EventRewardTier tier, int place) =>
        new() { EventId = timed.UniqueId, EventIcon = EventHudButton.GetIcon(timed), EventName = EventHudButton.GetName(timed), Chest = tier.ChestType, Rank = place };

    /// <summary>Hands out the next prize. Reached goals are paid while the event runs, all other prizes after its end.</summary>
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

    /// <summary>
    /// Grants the rewards. Which goals were already paid is taken from the player record, because the services may have recorded a prize that was
    /// never granted if the game was closed.
    /// </summary>
    private static async Task<IReadOnlyList<Grant>> Collect(EventInstance timed, IEnumerable<Grant> rewards)
    {
        var paid = await LogEventRewardClaimedCommand.Create(timed.UniqueId, rewards).Enqueue();
        GameEventManager.LogRewardClaimed(timed);
        return paid.Given;
    }
}
