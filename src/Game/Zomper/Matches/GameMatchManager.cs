namespace Studio.Game;

/// <summary>
/// Brings the player together with others: asks the match service for matches, keeps in step with it, and tells the screens what
/// has changed. Without the service every request ends as it does without a connection, and bots play on this device.
/// </summary>
public sealed partial class GameMatchManager : IUpdateable
{
    public const string GameFormatDefault = "Default";
    public const string MainMatchmakingQueue = "MainQueue";

    private static readonly Logger _log = Logger.For<GameMatchManager>();
    private readonly HashSet<string> _running = [];

    public event Action<Match>? OnMatchUpdated;

    /// <summary>A match that was not known before.</summary>
    public event Action<Match>? OnMatchCreated;

    /// <summary>Matches of this device have ended by themselves.</summary>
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

    /// <summary>Lists show which opponents are there.</summary>
    public void FollowOpponents() => ServiceLocator.Social.Chat.DoPresenceSubscribe(AllMatches.Values.Select(match => match.OpponentId)).WrapErrors();

    public void HandleMatchUpdated(string matchId) => TakeNews(matchId).WrapErrors();

    /// <summary>Asks the service for all matches, and tells of the one that has changed.</summary>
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

    /// <summary>What has ended counts today, and in the season that runs, though the player does nothing for the rest of the evening.</summary>
    private async Task TakeNews(string matchId)
    {
        await BeginRefreshMatches(matchId);
        if (GameState.LoadComplete && ServiceLocator.Zomper is { MatchAtTable: null, IsBeginning: false })
        {
            await ServiceLocator.Zomper.CountFinishedMatches();
        }
    }

    /// <summary>Keeps matches moving. A lesson is not disturbed.</summary>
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

    /// <summary>Each pass runs once at a time, and again after one that failed.</summary>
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
