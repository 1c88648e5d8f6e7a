namespace Studio.Game;

/// <summary>The game's side of the events: which of them the player sees, and what can be claimed.</summary>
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

    /// <summary>The events that run now.</summary>
    public List<EventInstance> GetActiveEvents() => IsOpen ? FilterEvents(Service.CurrentActiveEvents) : [];

    /// <summary>The last one first.</summary>
    public List<EventInstance> GetEndedEvents() => IsOpen ? [.. FilterEvents(Service.EndedEvents).OrderByDescending(timed => timed.EndsOn)] : [];

    /// <summary>The next one first.</summary>
    public List<EventInstance> GetUpcomingEvents() => IsOpen ? [.. FilterEvents(Service.UpcomingEvents).OrderBy(timed => timed.StartsOn)] : [];

    /// <summary>The events that run for a season which is played on a leaderboard.</summary>
    public List<EventInstance> GetActiveSeasonalEvent(SeasonalAchievementComponent season) =>
        GetActiveEvents().FindAll(timed => timed.Configuration.Scope.Type == EventType.Seasonal && season.ValidEventTemplateNames.Contains(timed.TemplateName));

    /// <summary>Gives null for an event that the service doesn't know any more.</summary>
    public EventInstance? GetEvent(long id) => Service.GetEventInstanceById(id);

    /// <summary>The service doesn't know an event any more. What only a wrong clock has ended comes back.</summary>
    public bool IsForgotten(long id) => ServiceLocator.Time.IsSure && GetEvent(id) is null;

    /// <summary>Gives those of some events that have ended, and whose points are all counted.</summary>
    public IEnumerable<EventInstance> FindEnded(IEnumerable<long> ids) =>
        Enabled ? ids.Select(GetEvent).OfType<EventInstance>().Where(timed => timed.IsClaimable) : [];

    /// <summary>Gives the events that have ended and whose prize the player has not had: those of teams, or
    /// those of the week. All others have managers that settle them.</summary>
    public List<EventInstance> CheckForClaimableEvents(bool checkTeamEvents) => IsOpen
        ? [.. Service.EndedEvents.Where(timed =>
            timed is { IsRegistered: true, IsClaimable: true } && (checkTeamEvents ? timed.Configuration.IsForTeams : WeekEventManager.IsOfWeek(timed))
            && !GameState.Player.ClaimedEventRewards.Contains(timed.UniqueId))]
        : [];

    /// <summary>
    /// Asks how events have ended, from the start of the game on. Once the player may take part in events it also tells the services of him, sends
    /// points and asks for tables, one thing at a time, so that a slow service is never asked twice.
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

        // The lobby shows places. Elsewhere, only what the player has just done changes them. Who plays alone has none.
        bool isLobby = ServiceLocator.UI.ActiveScreen is LobbyScreenView;
        await Task.WhenAll(GetActiveEvents()
            .Where(timed => timed is { IsRegistered: true, Configuration.Scope.IsSolo: false } && !IsCounting(timed)
                && (timed.Leaderboard is not { IsDirty: false } || (isLobby && timed.Leaderboard.IsStale)))
            .Select(timed => Service.RefreshLeaderboards(timed.UniqueId)));
    }

    /// <summary>The device gets what is announced to all who follow a topic.</summary>
    private static void Follow(string topic) =>
        ServiceLocator.Social.PushNotifications.SubscribeToTopic(FormattableString.Invariant($"{GameConstants.AppId}_{topic}")).WrapErrors();

    /// <summary>Leaves out the events that the player can't enter. Players who are in one stay there.</summary>
    private static List<EventInstance> FilterEvents(IEnumerable<EventInstance> events) =>
    [
        .. events.Where(timed =>
            timed.IsRegistered || ServiceLocator.Requirements.CheckRequirements(timed.Configuration.Registration.Requirements, GameState.Player, GameTime.Now)),
    ];
}
