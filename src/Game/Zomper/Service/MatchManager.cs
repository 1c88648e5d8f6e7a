namespace Studio.Game;

/// <summary>
/// The client of the match service: the player's matches with others, as the service last told them. A newer copy of the
/// service replaces the one here, so read a match anew after each wait.
/// </summary>
public sealed partial class MatchManager(SocialManager social)
{
    private const double SecondsBetweenTries = 5;

    private static readonly Logger _log = Logger.For<MatchManager>();

    private TaskCompletionSource? _wantedRefresh;
    private bool _isRefreshing;
    private bool _mustClean;
    private bool _isBehind;

    /// <summary>The copy here of a match has changed, by its id.</summary>
    public event Action<string>? OnMatchUpdated;

    /// <summary>The service says that a match has changed: the copy here is old.</summary>
    public event Action<string>? OnMatchOutdated;

    public event Action? OnMatchDataRefreshed;

    public event Action<MatchParticipant>? OnMyMatchDataUpdated;

    /// <summary>The matches of the service by their ids.</summary>
    public Dictionary<string, Match> AllMatches { get; } = [];

    /// <summary>The rules of each format by its name.</summary>
    public Dictionary<string, FormatConfiguration> Formats { get; } = [];

    /// <summary>The matches whose end the service believes not to be counted yet, by their ids.</summary>
    public HashSet<string> UncountedEnds { get; } = [];

    /// <summary>The service lets this player play; false in a game without it.</summary>
    public bool Enabled { get; private set; }

    /// <summary>A bot can take the free seat of a match: older services would begin another one.</summary>
    public bool CanSeatBots { get; private set; }

    public bool ExpiryEnabled { get; private set; }

    /// <summary>-1 when the service doesn't tell.</summary>
    public int ExpirySeconds { get; private set; } = -1;

    public List<int> ExpiryReminders { get; private set; } = [];

    /// <summary>What the service knows of the player.</summary>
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

    /// <summary>Takes over what the service tells of all matches.</summary>
    /// <param name="cleanMissingMatches">The matches to forget if they are not in it: those known when the service was asked, not later ones.</param>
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
            // One that can't be read stays as it was known.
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
    /// Takes over a copy of the service, unless it is older than the one here: answers overtake each other, and a turn would be missing
    /// until the next one. Gives the copy that counts.
    /// </summary>
    public Match CacheMatch(Match match) =>
        AllMatches.TryGetValue(match.UniqueId, out var known) && known.LastMoveOn > match.LastMoveOn ? known : AllMatches[match.UniqueId] = match;

    public void RemoveMatchFromCatch(string matchUniqueId) => AllMatches.Remove(matchUniqueId);

    public void ProcessMatchUpdated(string matchId) => OnMatchOutdated?.Invoke(matchId);

    /// <summary>
    /// Asks for all matches. Who asks while an answer is on its way shares the next request with all others who do: the running one may
    /// not know yet what they want to hear.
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

    /// <summary>Asks the service for all matches once it can be reached again, since nobody knows what it did when no answer came.</summary>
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
