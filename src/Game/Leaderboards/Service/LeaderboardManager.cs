/*
 * Turns score updates and ranking queries into service commands and the replies into records with
 * player profiles. QueryTop and QueryNeighborhood build a query and pass it to Find, which runs it
 * through PerformQuery and adds profiles with LoadResults. Callers with several queries use
 * PerformQuery directly and get ids and scores without profiles. While offline, no command is
 * posted.
 */
namespace Studio.Game;

/// <summary>The client of the leaderboard service. It sends scores and queries rankings.</summary>
public sealed class LeaderboardManager(SocialManager social)
{
    private static readonly Logger _log = Logger.For<LeaderboardManager>();

    public Task<bool> UpdateScore(string leaderboardName, long score, Dictionary<string, string>? parameters) =>
        UpdateScores([new(leaderboardName, score, parameters)]);

    /// <summary>
    /// Offline, the check short-circuits: the result is false and the scores are neither sent nor
    /// kept for later.
    /// </summary>
    public async Task<bool> UpdateScores(IEnumerable<LeaderboardUpdate> updates) =>
        !social.IsOffline && (await social.PostCommand(new ServiceCommand<ServiceReply>("RecordLeaderboard")
        {
            Arguments = new() { ["Scores"] = updates.Select(update => update.ToJson()).ToList() },
        })).Successful;

    /// <summary>Returns entries from a start position. Null if the service doesn't answer.</summary>
    public Task<LeaderboardResults?> QueryTop(
        string leaderboardName, string generatedLeaderboardName, int count, int start, Dictionary<string, string>? parameters) => Find(new()
        {
            QueryType = LeaderboardQueryType.QueryTop,
            LeaderboardName = leaderboardName,
            GeneratedLeaderboardName = generatedLeaderboardName,
            LeaderboardParams = parameters ?? [],
            QuerySize = count,
            QueryMin = start,
        });

    /// <summary>Returns the entries around the player's own. Null if the service doesn't answer.</summary>
    public Task<LeaderboardResults?> QueryNeighborhood(
        string leaderboardName, string generatedLeaderboardName, int count, Dictionary<string, string>? parameters) => Find(new()
        {
            QueryType = LeaderboardQueryType.QueryNeighborhood,
            LeaderboardName = leaderboardName,
            GeneratedLeaderboardName = generatedLeaderboardName,
            LeaderboardParams = parameters ?? [],
            QuerySize = count,
        });

    /// <summary>Runs several queries at once. Returns null if the service doesn't answer. While offline, all leaderboards are empty.</summary>
    public async Task<Dictionary<LeaderboardQuery, LeaderboardQueryResponse>?> PerformQuery(IEnumerable<LeaderboardQuery> queries)
    {
        // Each query gets a fresh id, by which Read matches the answers whatever their order.
        var asked = queries.ToDictionary(_ => Guid.NewGuid().ToString());
        if (social.IsOffline)
        {
            // LeaderboardQuery doesn't override equality, so the result is keyed by instance: look
            // answers up with the very objects that were passed in, and pass each of them only
            // once, since a repeated key throws.
            return asked.Values.ToDictionary(query => query, query => new LeaderboardQueryResponse(query, [], []));
        }

        var reply = await social.PostCommand(new ServiceCommand<LeaderboardReply>("Query")
        {
            Arguments = new() { ["Queries"] = asked.ToDictionary(query => query.Key, object? (query) => query.Value.ToJson()) },
            Read = (reply, json) => Read(reply, json, asked),
        });
        if (reply.Successful)
        {
            return reply.Results.ToDictionary(result => result.ForQuery);
        }

        _log.Warn($"Failed to query leaderboard successfully, error code {reply.ErrorCode}");
        return null;
    }

    /// <summary>Loads the profiles of the players in a response.</summary>
    public async Task<LeaderboardResults> LoadResults(LeaderboardQuery query, LeaderboardQueryResponse response)
    {
        var profiles = await social.Profiles.LoadPlayerProfiles(response.PlayerIds);
        // Scores are paired with players by index, which relies on both lists having the same
        // length. Positions continue from the query's start: with QueryMin 20, the third entry
        // gets 22. A player without a profile stays in the list with a null LoadedProfile.
        return new(query, [.. response.PlayerIds.Select((playerId, i) => new LeaderboardRecord
        {
            PlayerId = playerId,
            Score = response.Scores[i],
            Position = query.QueryMin + i,
            LoadedProfile = profiles.GetValueOrDefault(playerId),
        })]);
    }

    /// <summary>
    /// Null covers both a failed command and a reply that lacks this query. Offline, the answer is
    /// present but empty, so the caller gets results without records instead of null.
    /// </summary>
    private async Task<LeaderboardResults?> Find(LeaderboardQuery query) =>
        await PerformQuery([query]) is { } answers && answers.TryGetValue(query, out var response) ? await LoadResults(query, response) : null;

    /// <summary>
    /// Fills reply.Results from the JSON, restoring for each answer the query object that was
    /// asked. A failed reply is left without results, so its missing "Queries" doesn't throw.
    /// </summary>
    private static void Read(LeaderboardReply reply, Dictionary<string, object?> json, Dictionary<string, LeaderboardQuery> asked)
    {
        if (!reply.Successful)
        {
            return;
        }

        foreach (var (id, value) in json.SafeGetDict("Queries") ?? throw new FormatException("Queries"))
        {
            // An unknown id throws, because its ranking couldn't be assigned to any query.
            var query = asked.GetValueOrDefault(id) ?? throw new FormatException("an answer to a query that was not sent");
            // A value that isn't a dictionary, such as null, counts as an empty leaderboard.
            var places = value as Dictionary<string, object?> ?? [];
            var (players, scores) = (places.SafeGetPidList("PlayerIds") ?? [], places.SafeGetPidList("Scores") ?? []);
            // With unequal counts, no pairing by index can be relied on, so this ranking is
            // emptied while the other answers are kept.
            if (players.Count != scores.Count)
            {
                _log.Error("A leaderboard has different numbers of scores and players");
                (players, scores) = ([], []);
            }

            reply.Results.Add(new(query, players, scores));
        }
    }
}
