namespace Studio.Game;

/// <summary>Counts the player's actions for achievements and daily goals, and grants the rewards.</summary>
public sealed partial class AchievementsManager : IUpdateable
{
    /// <summary>Flag with the index of the last day that was counted.</summary>
    public const string DayFlag = "achievements_day";

    private static readonly Logger _log = Logger.For<AchievementsManager>();

    /// <summary>The permanent achievements, by the type of action that they count.</summary>
    private readonly Dictionary<AchievementScoreActionType, List<EntityTemplate>> _byAction = [];
    private readonly List<EntityTemplate> _achievementEts = [];
    private DateTime? _lastPlayed;
    private DateTime _countedDay;
    private bool _isUpdating;
    private DateTime _day;

    public float UpdateFrequencySeconds => 0.5f;

    /// <summary>True once the feature is unlocked. Before that, actions aren't counted.</summary>
    public bool IsEnabled => Feature.IsUnlocked(KnownETs.FeatureAchievements);

    public List<EntityTemplate> AllAchievementEts { get; private set; } = [];

    public List<AchievementGroup> AchievementGroups { get; } = [];

    private static Player Player => GameState.Player;

    public static AchievementProgress Of(EntityTemplate achievementEt) => new(Player, achievementEt);

    /// <summary>Returns the name of the flag that is set once the player has seen an achievement.</summary>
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

    /// <summary>Called when the player is active. If the game is just left open, new days aren't counted.</summary>
    public void SetNewDay(bool isNewDay) => _lastPlayed = GameTime.NowToday;

    /// <summary>
    /// Updates achievements when a new day begins, and groups when they are due. The game's start awaits this, so that matches that ended in the
    /// meantime count for today's goals.
    /// </summary>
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

    /// <summary>Returns the permanent achievements that are available to the player.</summary>
    public List<EntityTemplate> GetActiveAchievements() => IsEnabled ? _achievementEts.FindAll(IsAchievementActive) : [];

    /// <summary>Returns the player's current daily goals and tasks.</summary>
    public List<EntityTemplate> GetActiveGroupAchievements() => IsEnabled ? [.. AchievementGroups.SelectMany(group => group.ActiveAchievementEts)] : [];

    public List<EntityTemplate> GetAllActiveAchievements() => [.. GetActiveAchievements(), .. GetActiveGroupAchievements(), .. GetActiveSeason()];

    public bool IsAchievementActive(EntityTemplate achievementEt)
    {
        var requirements = achievementEt.Components.Achievement.Requirements;
        return IsEnabled && (requirements.Count == 0 || ServiceLocator.Requirements.CheckRequirements(requirements, Player, GameTime.Now));
    }

    private IEnumerable<EntityTemplate> GetActiveSeason() =>
        IsEnabled && ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is { } season ? [season.EntityTemplate] : [];

    /// <summary>Records new achievements, and resets those that had to be completed yesterday.</summary>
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

    /// <summary>Counts each day once, even if the clock is set back.</summary>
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
