namespace Studio.Game;

// The points that the player earns in events. They are stored in the player record until the service has counted them.
public sealed partial class GameEventManager
{
    private readonly Dictionary<long, DuePoints<EventPoints>> _due = [];

    /// <summary>Returns the player's score in an event, including due points.</summary>
    public static int GetScore(EventInstance timed)
    {
        int counted = timed.State?.Scores.GetValueOrDefault(timed.Configuration.PrimaryScoreName) ?? 0;
        var due = GameState.Player.EventPointsDue.Where(points => points.EventId == timed.UniqueId).Select(points => points.Amount);
        return timed.Configuration.Scope.IsForBest ? due.Append(counted).Max() : counted + due.Sum();
    }

    /// <summary>
    /// Returns the players on an event's leaderboard, as far as the services know them. The player's due points are included while the event runs.
    /// After its end, only the services' score counts.
    /// </summary>
    public static List<EventLeaderboardMember> GetMembers(EventInstance timed)
    {
        long me = GameState.Player.Id;
        var table = timed.Leaderboard;
        int counted = table?.Me?.Score ?? 0;
        int score = timed.HasEnded ? counted : Math.Max(counted, GetScore(timed));
        List<EventLeaderboardMember> members = [.. (table?.Members ?? []).Select(member => member.PlayerId == me ? member with { Score = score } : member)];
        if (table?.Me is null && score > 0)
        {
            members.Add(new() { PlayerId = me, Score = score });
        }

        return members;
    }

    /// <summary>
    /// Adds points for an action to all events that count it, and enters events that it opens. Only enqueues commands, without waiting for the
    /// service.
    /// </summary>
    /// <param name="action">The player's action.</param>
    /// <param name="points">The points for the action. For events that count the best result, this is the result.</param>
    /// <param name="values">Values that the events' requirements can check.</param>
    /// <returns>False if the action doesn't count in any event.</returns>
    public async Task<bool> LogAction(EventActionType action, int points, IReadOnlyDictionary<string, int>? values = null)
    {
        bool isKnown = false;
        foreach (var timed in FindRelevant(action, values))
        {
            int times = Count(timed.Configuration.Scoring, action, values);
            int amount = points * times;
            isKnown |= times > 0 || !timed.IsRegistered;
            if (amount < 1 && !timed.IsRegistered)
            {
                Register(timed).WrapErrors();
            }
            else
            {
                await Keep(timed.UniqueId, amount);
            }
        }

        SendPoints().WrapErrors();
        return isKnown;
    }

    /// <summary>Counts a match in all events that count every match: the daily and weekly leaderboards and the running event.</summary>
    public async Task CountMatch(Match match, MatchEndSummary summary)
    {
        if (MatchKind.Of(match) is not CountedMatch)
        {
            return;
        }

        int points = summary.playerPerformance.TotalPointsWon;
        await LogAction(EventActionType.DailyTotalScore, points);
        await LogAction(EventActionType.DailyHighScore, points);
        if (CountedMatch.HasBeaten(match, summary))
        {
            await LogAction(EventActionType.DailyWins, 1);
        }
    }

    /// <summary>
    /// Adds points to one event, even if it has ended, and enters it if necessary. Only enqueues a command, without waiting for the service.
    /// </summary>
    public static async Task KeepPoints(long eventId, int points)
    {
        await Keep(eventId, points);
        ServiceLocator.Events.SendPoints().WrapErrors();
    }

    /// <summary>Makes sure that the player has entered an event. Returns false if the service can't be reached.</summary>
    public async Task<bool> Join(EventInstance timed) =>
        timed.IsRegistered ? await Service.RefreshLeaderboards(timed.UniqueId) : (await Register(timed)).Successful;

    /// <summary>Returns the running events that the action would open or score in.</summary>
    public IEnumerable<EventInstance> FindRelevant(EventActionType action, IReadOnlyDictionary<string, int>? values = null) =>
        GetActiveEvents().Where(timed => Count(timed.IsRegistered ? timed.Configuration.Scoring : timed.Configuration.Registration, action, values) > 0);

    /// <summary>Reloads an event's leaderboard, unless the cached one is recent. Due points are sent first.</summary>
    public async Task RefreshTable(EventInstance timed)
    {
        if (timed.Leaderboard is not { IsDirty: false, IsStale: false })
        {
            await SendPoints();
            await Service.RefreshLeaderboards(timed.UniqueId);
        }
    }

    /// <summary>Reloads an event's leaderboard. Returns false if there is none.</summary>
    public async Task<bool> FetchTable(EventInstance timed) => await Service.RefreshLeaderboards(timed.UniqueId) && timed.Leaderboard is not null;

    /// <summary>
    /// Sends all due points. An event that can't accept points at the moment doesn't block the others. Sums are sent first, because the service only
    /// accepts a best score if the total of all matches allows it. The ranking challenge's week comes last, since it is the sum of the daily best
    /// scores.
    /// </summary>
    public async Task SendPoints()
    {
        var events = GameState.Player.EventPointsDue.Select(points => points.EventId).Distinct().ToLookup(id => GetEvent(id)?.Configuration.Scope switch
        {
            { IsForBest: true } => 1,
            { Type: EventType.RankingChallengeWeekly } => 2,
            _ => 0,
        });
        for (int step = 0; step <= 2; step++)
        {
            await Task.WhenAll(events[step].Select(id => FindDue(id).Send(Enabled)));
        }
    }

    /// <summary>Returns whether some points in an event haven't been counted by the service yet.</summary>
    internal static bool IsCounting(EventInstance timed) => GameState.Player.EventPointsDue.Any(points => points.EventId == timed.UniqueId);

    /// <summary>Creates points for an event, with a receipt so that the service counts them only once.</summary>
    internal static EventPoints MakePoints(long eventId, int amount) =>
        new() { Receipt = PointsReceipts.Make(FormattableString.Invariant($"{eventId}")), EventId = eventId, Amount = amount };

    private DuePoints<EventPoints> FindDue(long eventId)
    {
        if (!_due.TryGetValue(eventId, out var due))
        {
            _due[eventId] = due = new(
                () => ServiceLocator.Events == this ? [.. GameState.Player.EventPointsDue.Where(points => points.EventId == eventId)] : [],
                Send,
                points => KeepEventPointsCommand.CreateCounted(points.Receipt));
        }

        return due;
    }

    private static async Task Keep(long eventId, int points)
    {
        bool isLess = ServiceLocator.Events.GetEvent(eventId) is { Configuration.Scope.IsForBest: true } timed && points <= GetScore(timed);
        if (points > 0 && !isLess)
        {
            await KeepEventPointsCommand.Create(MakePoints(eventId, points)).Enqueue();
        }
    }

    private static int Count(EventRuleset rules, EventActionType action, IReadOnlyDictionary<string, int>? values)
    {
        var provider = new DictionaryRequirementsValueProvider(values ?? new Dictionary<string, int>());
        return rules.Actions.Count(known => known.ActionType == action && ServiceLocator.Requirements.CheckRequirements(known.Requirements, provider, GameTime.Now));
    }

    private static async Task<EventReply> Register(EventInstance timed)
    {
        var reply = await timed.BeginRegister();
        if (reply.Successful)
        {
            Follow(FormattableString.Invariant($"EventParticipants_{timed.UniqueId}"));
        }

        return reply;
    }

    private async Task<ServiceReply> Send(EventPoints due)
    {
        if (!ServiceLocator.Time.IsSure && GetEvent(due.EventId) is not { HasEnded: false })
        {
            // With an unverified clock, it isn't certain that the event has ended, so the points are sent later.
            return new() { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode };
        }

        if (GetEvent(due.EventId) is not { } timed)
        {
            return new() { Successful = true };
        }

        if (!timed.IsRegistered && await Register(timed) is { Successful: false } refusal)
        {
            return refusal;
        }

        var reply = await timed.UpdateScore(due.Amount, due.Receipt);
        timed.Leaderboard?.MarkDirty();
        return reply;
    }
}
