namespace Studio.Game;

/// <summary>
/// Matches with other players: requests them from the match service, keeps them up to date, and notifies the screens of changes. Without the service,
/// all requests fail as if the game were offline, and bots play on this device.
/// </summary>
public sealed partial class GameMatchManager : IUpdateable
{
    public const string GameFormatDefault = "Default";
    public const string MainMatchmakingQueue = "MainQueue";

    private static readonly Logger _log = Logger.For<GameMatchManager>();
    private readonly HashSet<string> _running = [];

    public event Action<Match>? OnMatchUpdated;

    /// <summary>Raised when the service sends a match that the game didn't know.</summary>
    public event Action<Match>? OnMatchCreated;

    /// <summary>Raised when matches have ended or been counted in the background.</summary>
    public event Action? OnLocalMatchDataUpdate;

    public event Action<Match>? OnBotMatchTurnStarted;

    public event Action<Match>? OnBotMoveMade;

    public event Action<Match>? OnBotChatPosted;

    public bool Enabled => Service.Enabled;

    public Dictionary<string, Match> AllMatches => Service.AllMatches;

    public float UpdateFrequencySeconds => 1;

    private static MatchManager Service => ServiceLocator.Social.Matches;

    private static long Now => LocalMatch.Now;

    private static bool HasLocalBots => GameState.Player.GetExperimentVariant(ExperimentNames.LocalBotMatches, 0) != 0;

    public void Init()
    {
        UpdateManager.Instance.Register(this);
        Service.OnMatchOutdated += HandleMatchUpdated;
        Service.OnMatchUpdated += Tell;
        Service.OnMatchDataRefreshed += FollowOpponents;
        ServiceLocator.Social.Chat.OnNotified += ShowNotice;
    }

    /// <summary>Subscribes to the online status of all opponents, which lists of matches show.</summary>
    public void FollowOpponents() => ServiceLocator.Social.Chat.DoPresenceSubscribe(AllMatches.Values.Select(match => match.OpponentId)).WrapErrors();

    public void HandleMatchUpdated(string matchId) => TakeNews(matchId).WrapErrors();

    /// <summary>Requests all matches from the service, and raises the events for this match if it is new.</summary>
    public async Task BeginRefreshMatches(string matchIdInQuestion = "")
    {
        bool wasKnown = Service.AllMatches.ContainsKey(matchIdInQuestion);
        await Service.RefreshMatches(cleanMissingMatches: false);
        if (!wasKnown && Service.AllMatches.TryGetValue(matchIdInQuestion, out var match))
        {
            OnMatchUpdated?.Invoke(match);
            OnMatchCreated?.Invoke(match);
        }
    }

    /// <summary>
    /// Refreshes the matches and counts those that have ended, so that they count for today and for the current season even if the player does
    /// nothing else today.
    /// </summary>
    private async Task TakeNews(string matchId)
    {
        await BeginRefreshMatches(matchId);
        if (GameState.LoadComplete && ServiceLocator.Zomper is { MatchAtTable: null, IsBeginning: false })
        {
            await ServiceLocator.Zomper.CountFinishedMatches();
        }
    }

    /// <summary>Runs the recurring tasks for matches. Pauses during tutorials.</summary>
    public void Update()
    {
        if (!Enabled || ServiceLocator.UXScripts.ActiveScript is not null)
        {
            return;
        }

        Run(nameof(ZomperGameManager.SendBankedTurns), ServiceLocator.Zomper.SendBankedTurns);
        Run(nameof(AdvanceBotGames), AdvanceBotGames);
        Run(nameof(ActivatePendingInvitations), ActivatePendingInvitations);
        if (HasLocalBots)
        {
            Run(nameof(CheckAndConcedeExpiredLocalMatches), CheckAndConcedeExpiredLocalMatches);
        }
        else
        {
            Run(nameof(ScheduleAndActivateBotGames), ScheduleAndActivateBotGames);
        }
    }

    /// <summary>Starts a task unless its previous run is still in progress. If a run fails, the task is started again next time.</summary>
    private void Run(string pass, Func<Task> run)
    {
        if (_running.Add(pass))
        {
            RunOnce().WrapErrors();
        }

        async Task RunOnce()
        {
            try
            {
                await run();
            }
            finally
            {
                _running.Remove(pass);
            }
        }
    }
}
