namespace Studio.Game;

/// <summary>
/// The events that go on beside all else that is played: each match counts, for a goal that every player reaches alone, or against others.
/// There is always one.
/// </summary>
public sealed partial class WeekEventManager : IUpdateable, IEventPrizes
{
    private const double SecondsBetweenLooks = 0.3;

    private Task _handOut = Task.CompletedTask;

    public WeekEventManager() => Prizes = new(FindEnded, Settle, HandOut);

    public float UpdateFrequencySeconds => 30;

    /// <summary>What events have won that have ended.</summary>
    public EventPrizes<EventPrize> Prizes { get; }

    /// <summary>The one that runs, else the one that comes next.</summary>
    public static EventInstance? Current => ServiceLocator.Events.GetActiveEvents().Find(IsOfWeek) ?? ServiceLocator.Events.GetUpcomingEvents().Find(IsOfWeek);

    /// <summary>So many chests wait.</summary>
    public int Waiting => Prizes.Count + (Current is { } timed && FindReachedStep(timed) is not null ? 1 : 0);

    public void Init() => UpdateManager.Instance.Register(this);

    public void Update()
    {
        if (GameState.LoadComplete)
        {
            Prizes.Look().WrapErrors();
        }
    }

    /// <summary>The prize that the player's points have reached and that was not paid yet, where each player plays alone.</summary>
    public static EventRewardTier? FindReachedStep(EventInstance timed) => timed.Configuration.Scope.IsSolo
        && timed.Configuration.Rewards.PrizeTiers.ElementAtOrDefault(GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(timed.UniqueId)) is { } tier
        && GameEventManager.GetScore(timed) >= tier.EndThreshold ? tier : null;

    int IEventPrizes.Count => Waiting;

    Task IEventPrizes.Look() => Prizes.Look();

    Task IEventPrizes.HandOut() => HandOutAll();

    /// <summary>Pays and shows all that waits, one after another. Who asks meanwhile waits for the same.</summary>
    public Task HandOutAll() => _handOut.IsCompleted ? _handOut = HandOutEach() : _handOut;

    internal static bool IsOfWeek(EventInstance timed) => !timed.Configuration.IsForTeams && timed.Configuration.Scope.Type is EventType.Solo or EventType.Global;

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: false);

    private async Task HandOutEach()
    {
        if (Current is { HasStarted: true } timed && FindReachedStep(timed) is not null)
        {
            await ServiceLocator.Events.SendPoints();
            foreach (var (id, tier) in await ServiceLocator.Events.CheckForClaimableThresholdRewards())
            {
                await ShowChest(new(ServiceLocator.Events.GetEvent(id)!, 0, tier.ChestType, tier.Rewards), tier.Rewards);
            }
        }

        await Prizes.HandOut();
    }

    /// <summary>The player's own record knows which steps were paid: the services may have noted one that a killed game never paid.</summary>
    private async Task<(bool IsKnown, EventPrize? Prize)> Settle(EventInstance timed)
    {
        var events = ServiceLocator.Events;
        if (!await events.SendPoints() || await events.Service.BeginClaimEvent(timed.UniqueId) is not { Successful: true } reply || ServiceLocator.WeekEvents != this)
        {
            return (false, null);
        }

        bool isSolo = timed.Configuration.Scope.IsSolo;
        if ((isSolo ? FindReachedStep(timed) : reply.RewardTier) is { Rewards.Count: > 0 } tier)
        {
            return (true, new(timed, isSolo ? 0 : reply.Rank + 1, tier.ChestType, tier.Rewards));
        }

        await LogEventRewardClaimedCommand.Create(timed.UniqueId, null).Enqueue();
        return (true, null);
    }

    private async Task HandOut(EventPrize prize)
    {
        // A step that was asked for in the event's last second may be paid already.
        bool isDue = prize.Rank > 0 || FindReachedStep(prize.Event) is not null;
        var paid = await LogEventRewardClaimedCommand.Create(prize.Event.UniqueId, isDue ? prize.Rewards : null).Enqueue();
        Stats.Count(StatsAction.event_reward_claimed, (StatsProp.name, prize.Event.TemplateName), (StatsProp.position, prize.Rank));
        if (paid.Given is { Count: > 0 } given)
        {
            await ShowChest(prize, given);
        }
    }

    /// <summary>The services may have taken their time: whoever has gone on to play sees the chest when back in the lobby.</summary>
    private async Task ShowChest(EventPrize prize, IEnumerable<Grant> given)
    {
        while (!LobbyScreenView.HasAttention)
        {
            await GameApp.Current.Waits.Seconds(SecondsBetweenLooks);
            if (ServiceLocator.WeekEvents != this)
            {
                return;
            }
        }

        await EventChestOverlayDialog.Display(prize.Chest, [.. given], prize.Rank, prize.Event.TemplateName, EventHudButton.GetName(prize.Event));
    }
}
