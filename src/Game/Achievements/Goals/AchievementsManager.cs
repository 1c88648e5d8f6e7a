namespace Studio.Game;

/// <summary>
/// Counts what the player does for achievements and goals of the day, and pays what they have reached.
/// </summary>
public sealed partial class AchievementsManager : IUpdateable
{
    /// <summary>The player's last day that was counted.</summary>
    public const string DayFlag = "achievements_day";

    private static readonly Logger _log = Logger.For<AchievementsManager>();

    /// <summary>The achievements that are there for good, by what they count.</summary>
    private readonly Dictionary<AchievementScoreActionType, List<EntityTemplate>> _byAction = [];
    private readonly List<EntityTemplate> _achievementEts = [];
    private DateTime? _lastPlayed;
    private DateTime _countedDay;
    private bool _isUpdating;
    private DateTime _day;

    public float UpdateFrequencySeconds => 0.5f;

    /// <summary>Whether deeds count: from the moment in which the feature opens.</summary>
    public bool IsEnabled => Feature.IsUnlocked(KnownETs.FeatureAchievements);

    public List<EntityTemplate> AllAchievementEts { get; private set; } = [];

    public List<AchievementGroup> AchievementGroups { get; } = [];

    private static Player Player => GameState.Player;

    public static AchievementProgress Of(EntityTemplate achievementEt) => new(Player, achievementEt);

    /// <summary>The flag that tells whether the player has looked at an achievement.</summary>
    public static string SeenFlag(EntityTemplate achievementEt) => ET.GetName(achievementEt) + "_seen";

    public void Init()
    {
        AllAchievementEts = Player.GetEntityTemplatesByTag(EntityTag.Achievement, includeAbstract: false);
        foreach (var template in AllAchievementEts)
        {
            var achievement = template.Components.Achievement;
            if (template.Components.SeasonalAchievement is not null)
            {
                achievement.IsSeasonalAchievement = true;
            }
            else if (achievement.AchievementGroupEtid == 0)
            {
                _achievementEts.Add(template);
                var action = achievement.ScoreAction?.Type ?? default;
                (_byAction.TryGetValue(action, out var same) ? same : _byAction[action] = []).Add(template);
            }
            else
            {
                achievement.IsDailyTask = template.Tags.Contains(EntityTag.DailyTask);
                achievement.IsDailyGoal = !achievement.IsDailyTask;
                GetOrAddGroup(achievement.AchievementGroupEtid)?.achievementEts.Add(template);
            }
        }

        UpdateManager.Instance.Register(this);
    }

    public void Update() => DoUpdate().WrapErrors();

    /// <summary>The player is there. A game that is left open counts no days by itself.</summary>
    public void SetNewDay(bool isNewDay) => _lastPlayed = GameTime.NowToday;

    /// <summary>Follows the player's days. The game's start waits for it: matches that ended meanwhile count for the goals of today.</summary>
    public async Task DoUpdate()
    {
        if (_isUpdating || _lastPlayed is null || !IsEnabled)
        {
            return;
        }

        _isUpdating = true;
        try
        {
            var today = GameTime.NowToday;
            if (_day != today)
            {
                _day = today;
                await CheckAchievements();
            }

            if (_countedDay != today && _lastPlayed == today)
            {
                _countedDay = today;
                await CountDay();
            }

            await RefreshGroups();
        }
        finally
        {
            _isUpdating = false;
        }
    }

    /// <summary>The achievements that are there for good and open to the player.</summary>
    public List<EntityTemplate> GetActiveAchievements() => IsEnabled ? _achievementEts.FindAll(IsAchievementActive) : [];

    /// <summary>The goals and tasks that the player has now.</summary>
    public List<EntityTemplate> GetActiveGroupAchievements() => IsEnabled ? [.. AchievementGroups.SelectMany(group => group.ActiveAchievementEts)] : [];

    public List<EntityTemplate> GetAllActiveAchievements() => [.. GetActiveAchievements(), .. GetActiveGroupAchievements(), .. GetActiveSeason()];

    public bool IsAchievementActive(EntityTemplate achievementEt)
    {
        var requirements = achievementEt.Components.Achievement.Requirements;
        return IsEnabled && (requirements.Count == 0 || ServiceLocator.Requirements.CheckRequirements(requirements, Player, GameTime.Now));
    }

    private IEnumerable<EntityTemplate> GetActiveSeason() =>
        IsEnabled && ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is { } season ? [season.EntityTemplate] : [];

    /// <summary>Notes what is new in the game, and takes back what had to be finished yesterday.</summary>
    private async Task CheckAchievements()
    {
        List<PlayerCommand> commands = [];
        foreach (var template in AllAchievementEts)
        {
            var state = Of(template).State;
            if (state is null)
            {
                commands.Add(CreateAchievementStateCommand.Create(template.EntityTemplateId));
            }
            else if (template.Components.Achievement.EndOfDay is not null && state.Score > 0 && state.ResetAt?.ToDateTime() < GameTime.Now)
            {
                commands.Add(ResetAchievementScoreCommand.Create(template.EntityTemplateId));
            }
        }

        await EnqueueAll(commands);
    }

    /// <summary>Counts each day once, also when the clock goes back.</summary>
    private async Task CountDay()
    {
        int day = DateTime.SpecifyKind(_day, DateTimeKind.Utc).DayIndex();
        if (Player.GetFlag(DayFlag, 0) < day)
        {
            var (results, missed) = Score(AchievementScoreActionType.OpenAppNewDay, null, 1);
            await EnqueueAll([.. CreateCommands(results, missed), SetFlagCommand.Create(DayFlag, day)]);
        }
    }

    private static Task EnqueueAll(List<PlayerCommand> commands) => commands.Count == 0 ? Task.CompletedTask : PlayerCommand.EnqueueTogether([.. commands]);

    private AchievementGroup? GetOrAddGroup(int etid)
    {
        var group = AchievementGroups.Find(known => known.Etid == etid);
        if (group is null && ET.Get(etid) is { Components.AchievementGroup: not null } template)
        {
            group = new AchievementGroup { achievementGroupEt = template };
            AchievementGroups.Add(group);
        }

        return group;
    }
}
