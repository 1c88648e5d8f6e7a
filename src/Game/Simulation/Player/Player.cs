using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The complete game state of a player. Commands change this record, and it is always saved as a whole.</summary>
public sealed partial class Player
{
    public const long FirstEntityId = 1000;
    public const string Flag_RateApp = "has_done_rate_app_prompt";
    public const string Flag_WatchedRV = "watched_rv";
    public const string COUNTER_PURCHASED_PREFIX = "purchased_";
    public const string Counter_MatchesStarted = "matches_started";
    public const string DefaultMatchMakingScore = "DefaultMatchmaking";
    public const int DefaultMatchmakingScoreValue = 1200;

    /// <summary>Counts matches against bots that the player abandoned early.</summary>
    public const string Counter_BotMatchesLeft = "bot_matches_left";

    private static readonly Logger _log = Logger.For<Player>();

    /// <summary>The time of the batch that is running or ran last.</summary>
    public DateTime CommandTime { get; set; }

    /// <summary>The environment of the running build. Null until the record is loaded.</summary>
    public Environment? CurrentEnvironment { get; set; }

    public int SecondsSinceInstall => (int)(GameTime.Now - InstallDate.ToDateTime()).TotalSeconds;

    /// <summary>Creates the record of a new player.</summary>
    public static Player Create(DateTime currentTime, long userId) => new()
    {
        Id = userId,
        InstallDate = Timestamp.FromDateTime(currentTime),
        LastEntityId = FirstEntityId,
        PlayerHistory = new PlayerHistory(),
        Subscriptions = new SubscriptionState(),
        GlobalRngSeed = (uint)GameApp.Current.Random.Next(2147483646),
    };

    /// <summary>Connects a new or loaded record to the content when it becomes the current player.</summary>
    public void Init(EntityTemplateManager etm, DateTime currentTime)
    {
        InitEvents();
        EntityTemplateManager = etm;
        Subscriptions ??= new SubscriptionState();
        Subscriptions.Init(this);
        SaturateAllEntityInstances();
        BuildLevelAndStageMaps();
    }

    /// <summary>Counts a new app session.</summary>
    public void BeginSession()
    {
        LoginCount++;
        PlayerHistory ??= new PlayerHistory();
        PlayerHistory.SessionCount++;
        LastSeenDate = Timestamp.FromDateTime(GameApp.Current.Clock.UtcNow);
        SessionWatchedAdOnClickPlay = false;
    }
}
