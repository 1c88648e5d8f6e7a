namespace Studio.Game;

/// <summary>
/// The client of the match service. It caches the player's matches with others as the service last sent them. Updates replace the cached objects, so
/// get a match again after each <c>await</c>.
/// </summary>
public sealed partial class MatchManager(SocialManager social)
{
    private const double SecondsBetweenTries = 5;

    private static readonly Logger _log = Logger.For<MatchManager>();

    private TaskCompletionSource? _wantedRefresh;
    private bool _isRefreshing;
    private bool _mustClean;
    private bool _isBehind;

    /// <summary>Raised with a match's id when its cached copy has changed.</summary>
    public event Action<string>? OnMatchUpdated;

    /// <summary>Raised with a match's id when the service reports a change, so the cached copy is outdated.</summary>
    public event Action<string>? OnMatchOutdated;

    public event Action? OnMatchDataRefreshed;

    public event Action<MatchParticipant>? OnMyMatchDataUpdated;

    /// <summary>The service's matches by id.</summary>
    public Dictionary<string, Match> AllMatches { get; } = [];

    /// <summary>The rules of each format by name.</summary>
    public Dictionary<string, FormatConfiguration> Formats { get; } = [];

    /// <summary>The ids of finished matches that the service regards as not counted yet.</summary>
    public HashSet<string> UncountedEnds { get; } = [];

    /// <summary>True if the match service is available to this player.</summary>
    public bool Enabled { get; private set; }

    /// <summary>True if the service can seat a bot in an existing match. Older services would create another match instead.</summary>
    public bool CanSeatBots { get; private set; }

    public bool ExpiryEnabled { get; private set; }

    /// <summary>-1 if the service hasn't sent a value.</summary>
    public int ExpirySeconds { get; private set; } = -1;

    public List<int> ExpiryReminders { get; private set; } = [];

    /// <summary>The service's data about the player.</summary>
    public MatchParticipant? Me
    {
        get;
        set
        {
            field = value;
            if (value is not null)
            {
                OnMyMatchDataUpdated?.Invoke(value);
            }
        }
    }

    public void Init(InitSocialResult result)
    {
        if (result.RawResponse.SafeGetDict("MatchState") is not { } state)
        {
            return;
        }

        foreach (var raw in (state.SafeGetDict("Formats") ?? []).Values.OfType<Dictionary<string, object?>>())
        {
            var format = FormatConfiguration.Parse(raw);
            Formats[format.FormatName] = format;
        }

        LoadRawMatchData(state, cleanMissingMatches: []);
        ExpiryEnabled = state.SafeGetBool("ExpiryEnabled");
        ExpirySeconds = state.SafeGetInt("ExpirySeconds", -1);
        ExpiryReminders = state.SafeGetIntList("ExpiryReminders") ?? [];
        Enabled = Me is not null;
        _log.Info("Initialized match manager");
    }

    /// <summary>Updates the cache from the service's list of matches.</summary>
    /// <param name="cleanMissingMatches">
    /// The matches to remove if the list lacks them. Pass those that were cached when the request was sent, not later ones.
    /// </param>
    public void LoadRawMatchData(Dictionary<string, object?> state, IEnumerable<string> cleanMissingMatches)
    {
        if (state.SafeGetDict("MatchParticipant") is { } me && MatchParticipant.Parse(me) is { } participant)
        {
            Me = participant;
        }

        CanSeatBots = state.SafeGetBool("CanSeatBots");
        UncountedEnds.Clear();
        UncountedEnds.UnionWith((state.SafeGetList("UncountedEnds") ?? []).OfType<string>());
        var told = new HashSet<string>();
        var updated = new List<string>();
        foreach (var (id, value) in state.SafeGetDict("MatchData") ?? [])
        {
            // If a match can't be parsed, its cached copy is kept.
            told.Add(id);
            if (value is Dictionary<string, object?> raw && Match.Parse(raw, Formats) is { } match)
            {
                if (AllMatches.TryGetValue(id, out var old) && old.LastMoveOn < match.LastMoveOn)
                {
                    updated.Add(id);
                }

                CacheMatch(match);
            }
        }

        _log.Info($"Parsed {AllMatches.Count} Matches");
        social.Profiles.AddAll(ProfileManager.ReadProfiles(state.SafeGetDict("PlayerProfiles")));
        foreach (string id in cleanMissingMatches.Where(id => !told.Contains(id)))
        {
            RemoveMatchFromCatch(id);
        }

        foreach (string id in updated.Where(AllMatches.ContainsKey))
        {
            OnMatchUpdated?.Invoke(id);
        }
    }

    /// <summary>
    /// Caches a match, unless the cached copy is newer: replies can arrive in the wrong order, and an older copy would lack a turn until the next
    /// update. Returns the copy that is cached now.
    /// </summary>
    public Match CacheMatch(Match match) =>
        AllMatches.TryGetValue(match.UniqueId, out var known) && known.LastMoveOn > match.LastMoveOn ? known : AllMatches[match.UniqueId] = match;

    public void RemoveMatchFromCatch(string matchUniqueId) => AllMatches.Remove(matchUniqueId);

    public void ProcessMatchUpdated(string matchId) => OnMatchOutdated?.Invoke(matchId);

    /// <summary>
    /// Requests all matches. Calls during a running request share the next one, because the running request may not include the changes that the
    /// callers expect.
    /// </summary>
    public Task RefreshMatches(bool cleanMissingMatches)
    {
        _mustClean |= cleanMissingMatches;
        var wanted = _wantedRefresh ??= new();
        if (!_isRefreshing)
        {
            RunRefreshes().WrapErrors();
        }

        return wanted.Task;
    }

    private async Task RunRefreshes()
    {
        _isRefreshing = true;
        try
        {
            while (_wantedRefresh is { } wanted)
            {
                _wantedRefresh = null;
                try
                {
                    await Refresh();
                }
                finally
                {
                    wanted.SetResult();
                }
            }
        }
        finally
        {
            _isRefreshing = false;
        }
    }

    private async Task Refresh()
    {
        List<string> known = _mustClean ? [.. AllMatches.Keys] : [];
        _mustClean = false;
        var reply = await social.PostCommand(new ServiceCommand<ServiceReply>("Match")
        {
            Query = new() { ["MatchAction"] = "RefreshMatches" },
            Read = (_, json) =>
            {
                if (json.SafeGetDict("MatchState") is { } state)
                {
                    LoadRawMatchData(state, known);
                }
            },
        });
        CatchUpAfter(reply);
        OnMatchDataRefreshed?.Invoke();
    }

    /// <summary>
    /// If a request timed out, nobody knows whether the service has handled it. So this requests all matches once the service can be reached again.
    /// </summary>
    private void CatchUpAfter(ServiceReply reply)
    {
        if (reply.ErrorCode == ServiceErrorCodes.RequestTimedOutErrorCode && !_isBehind)
        {
            _isBehind = true;
            CatchUp().WrapErrors();
        }
    }

    private async Task CatchUp()
    {
        do
        {
            await GameApp.Current.Waits.Seconds(SecondsBetweenTries);
        }
        while (ServiceLocator.Social == social && social.Chat is { Enabled: true, IsConnected: false });

        _isBehind = false;
        if (ServiceLocator.Social == social)
        {
            await RefreshMatches(cleanMissingMatches: false);
        }
    }
}
