namespace Studio.Game;

/// <summary>Determines which events the player sees, and which prizes can be claimed.</summary>
public sealed partial class GameEventManager : IUpdateable
{
    private const float _secondsBetweenLooks = 15;

    private Task _work = Task.CompletedTask;

    public EventManager Service => ServiceLocator.Social.Events;

    public bool Enabled => Service.Enabled;

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureEventManager);

    public float UpdateFrequencySeconds => _secondsBetweenLooks;

    private bool IsOpen => Enabled && IsUnlocked;

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Returns the running events.</summary>
    public List<EventInstance> GetActiveEvents() => IsOpen ? FilterEvents(Service.CurrentActiveEvents) : [];

    /// <summary>Returns the events that have ended, latest first.</summary>
    public List<EventInstance> GetEndedEvents() => IsOpen ? [.. FilterEvents(Service.EndedEvents).OrderByDescending(timed => timed.EndsOn)] : [];

    /// <summary>Returns the upcoming events, earliest first.</summary>
    public List<EventInstance> GetUpcomingEvents() => IsOpen ? [.. FilterEvents(Service.UpcomingEvents).OrderBy(timed => timed.StartsOn)] : [];

    /// <summary>Returns the running events for a season that is played on a leaderboard.</summary>
    public List<EventInstance> GetActiveSeasonalEvent(SeasonalAchievementComponent season) =>
        GetActiveEvents().FindAll(timed => timed.Configuration.Scope.Type == EventType.Seasonal && season.ValidEventTemplateNames.Contains(timed.TemplateName));

    /// <summary>Returns null if the service no longer knows the event.</summary>
    public EventInstance? GetEvent(long id) => Service.GetEventInstanceById(id);

    /// <summary>
    /// Returns whether the service no longer knows an event. Always false while the clock is unverified, because events that have only ended by a
    /// wrong clock come back.
    /// </summary>
    public bool IsForgotten(long id) => ServiceLocator.Time.IsSure && GetEvent(id) is null;

    /// <summary>Returns those of the given events that have ended, with all points counted.</summary>
    public IEnumerable<EventInstance> FindEnded(IEnumerable<long> ids) =>
        Enabled ? ids.Select(GetEvent).OfType<EventInstance>().Where(timed => timed.IsClaimable) : [];

    /// <summary>
    /// Returns the events that have ended and whose prize the player hasn't received, either team events or weekly events. All other events are
    /// settled by their own managers.
    /// </summary>
    public List<EventInstance> CheckForClaimableEvents(bool checkTeamEvents) => IsOpen
        ? [.. Service.EndedEvents.Where(timed =>
            timed is { IsRegistered: true, IsClaimable: true } && (checkTeamEvents ? timed.Configuration.IsForTeams : WeekEventManager.IsOfWeek(timed))
            && !GameState.Player.ClaimedEventRewards.Contains(timed.UniqueId))]
        : [];

    /// <summary>
    /// Requests the results of ended events, from the start of the game on. Once events are unlocked, it also registers the player, sends points and
    /// reloads leaderboards. This runs as a single task, so that a slow service never gets the same request twice.
    /// </summary>
    public void Update()
    {
        if (!GameState.LoadComplete || !Enabled)
        {
            return;
        }

        LookForPrizes().WrapErrors();
        if (IsUnlocked && _work.IsCompleted)
        {
            _work = Work();
            _work.WrapErrors();
        }
    }

    private async Task Work()
    {
        if (!Service.Me!.HasRegistered)
        {
            if (!await Service.DoGlobalRegistration())
            {
                return;
            }

            Follow("AllEvents");
        }

        await SendPoints();

        // The lobby shows places, so outdated leaderboards are reloaded there. Elsewhere, they are only reloaded after the player has earned points.
        // Solo events have no leaderboard.
        bool isLobby = ServiceLocator.UI.ActiveScreen is LobbyScreenView;
        await Task.WhenAll(GetActiveEvents()
            .Where(timed => timed is { IsRegistered: true, Configuration.Scope.IsSolo: false } && !IsCounting(timed)
                && (timed.Leaderboard is not { IsDirty: false } || (isLobby && timed.Leaderboard.IsStale)))
            .Select(timed => Service.RefreshLeaderboards(timed.UniqueId)));
    }

    /// <summary>Subscribes the device to the push notifications for a topic.</summary>
    private static void Follow(string topic) =>
        ServiceLocator.Social.PushNotifications.SubscribeToTopic(FormattableString.Invariant($"{GameConstants.AppId}_{topic}")).WrapErrors();

    /// <summary>Removes the events that the player can't enter. Events that the player has already entered stay.</summary>
    private static List<EventInstance> FilterEvents(IEnumerable<EventInstance> events) =>
    [
        .. events.Where(timed =>
            timed.IsRegistered || ServiceLocator.Requirements.CheckRequirements(timed.Configuration.Registration.Requirements, GameState.Player, GameTime.Now)),
    ];
}
