namespace Studio.Game;

// What the player earns. It is kept with the player until the service has counted it.
public sealed partial class GameEventManager
{
    private readonly Dictionary<long, DuePoints<EventPoints>> _due = [];

    /// <summary>What the player has in an event, with what the service has not counted yet.</summary>
    public static int GetScore(EventInstance timed)
    {
        int counted = timed.State?.Scores.GetValueOrDefault(timed.Configuration.PrimaryScoreName) ?? 0;
        var due = GameState.Player.EventPointsDue.Where(points => points.EventId == timed.UniqueId).Select(points => points.Amount);
        return timed.Configuration.Scope.IsForBest ? due.Append(counted).Max() : counted + due.Sum();
    }

    /// <summary>
    /// Gives those whom the services know on an event's board. What the player has just earned counts at once; after the end only the
    /// services' word does.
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
    /// Counts something that the player has done in all events in which it scores, and enters those that it opens. It only enqueues
    /// commands, and waits for no service.
    /// </summary>
    /// <param name="action">What was done.</param>
    /// <param name="points">What it brings. Where only the best counts, this is what was reached.</param>
    /// <param name="values">What the events may ask about it.</param>
    /// <returns>False when no event wants to know of it.</returns>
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

    /// <summary>Counts a match in all events that follow what is played: the boards of the day and the week, and the event that runs.</summary>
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

    /// <summary>Counts points in one event, whichever run, and enters it if need be. It only enqueues a command, and waits for no service.</summary>
    public static async Task KeepPoints(long eventId, int points)
    {
        await Keep(eventId, points);
        ServiceLocator.Events.SendPoints().WrapErrors();
    }

    /// <summary>Makes sure that the player is in an event; false when the service can't be reached.</summary>
    public async Task<bool> Join(EventInstance timed) =>
        timed.IsRegistered ? await Service.RefreshLeaderboards(timed.UniqueId) : (await Register(timed)).Successful;

    /// <summary>The events that run and that something which the player does would open, or score in.</summary>
    public IEnumerable<EventInstance> FindRelevant(EventActionType action, IReadOnlyDictionary<string, int>? values = null) =>
        GetActiveEvents().Where(timed => Count(timed.IsRegistered ? timed.Configuration.Scoring : timed.Configuration.Registration, action, values) > 0);

    /// <summary>Asks for an event's table, unless the one that is known is fresh. What the player has earned goes first.</summary>
    public async Task RefreshTable(EventInstance timed)
    {
        if (timed.Leaderboard is not { IsDirty: false, IsStale: false })
        {
            await SendPoints();
            await Service.RefreshLeaderboards(timed.UniqueId);
        }
    }

    /// <summary>Asks for an event's table as it stands now; false when there is none.</summary>
    public async Task<bool> FetchTable(EventInstance timed) => await Service.RefreshLeaderboards(timed.UniqueId) && timed.Leaderboard is not null;

    /// <summary>
    /// Sends what the service has not counted yet, but for an event that takes no more for now: it holds up no other. The service believes in a
    /// best match once it knows what all have brought, and sums a week up from the days' bests.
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

    /// <summary>The service has still to count points in an event.</summary>
    internal static bool IsCounting(EventInstance timed) => GameState.Player.EventPointsDue.Any(points => points.EventId == timed.UniqueId);

    /// <summary>Points for an event, with a receipt by which the service counts them once.</summary>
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
            // Once the date is sure the event may still run.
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
