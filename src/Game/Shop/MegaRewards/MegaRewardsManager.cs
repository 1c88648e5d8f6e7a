namespace Studio.Game;

/// <summary>Outside offers that stand among the game's own rewards: one for each place, fetched ahead.</summary>
public sealed partial class MegaRewardsManager
{
    public const string MegaRewardsPlacementPrizeWheel = "PrizeWheel";
    public const string MegaRewardsPlacementLevelUp = "LevelUp";
    public const string MegaRewardsPlacementLeague = "League";
    public const string MegaRewardsPlacementDailyGoals = "DailyGoal";

    private static readonly Logger _log = Logger.For<MegaRewardsManager>();

    private readonly Dictionary<string, MegaRewardsPlacement> _placements = [];
    private readonly Dictionary<string, MegaRewardsFetchedRewards> _fetchedRewards = [];
    private MegaRewardsConfig? _config;

    public bool Enabled => GameState.Player is not null && _config is { Enabled: true } && Feature.IsUnlocked(KnownETs.FeatureMegaRewards);

    /// <summary>Takes the service's settings and fetches the first offers. Without any, the earlier ones stay.</summary>
    public void Init(Dictionary<string, object?>? rawConfig)
    {
        if (MegaRewardsConfig.Parse(rawConfig) is not { } config)
        {
            return;
        }

        _config = config;
        if (config.Enabled)
        {
            foreach (var placement in config.Placements.Values.Where(placement => placement.Enabled))
            {
                _placements[placement.Name] = placement;
            }

            PrefetchAll().WrapErrors();
        }
    }

    public void CleanUp()
    {
        _config = null;
        _placements.Clear();
        _fetchedRewards.Clear();
    }

    /// <summary>Whether there is an offer for a place, and the last one was long enough ago.</summary>
    public bool IsAvailable(string placement, bool ignoreCooldown) =>
        Enabled && (ignoreCooldown || IsCoolDownOver()) && GetLoadedRewardsForPlacement(placement) is not null;

    /// <summary>Null when there is no offer.</summary>
    public MegaRewardsFetchedRewards? GetLoadedRewardsForPlacement(string placement) =>
        _fetchedRewards.GetValueOrDefault(placement) is { Rewards.Count: > 0 } found ? found : null;

    public MegaReward? GetFirstRewardForPlacement(string placement) => GetLoadedRewardsForPlacement(placement)?.Rewards[0];

    /// <summary>Begins the time without offers.</summary>
    public void RecordRewardsDisplayed() => MarkMRRewardsSeenCommand.Create().Enqueue().WrapErrors();

    /// <summary>Stands for the offer in a list of rewards.</summary>
    public Grant CreateMegaRewardGrant() => new() { GrantType = GrantType.MegaRewardGrant, GrantAmount = 1, OverrideIcon = new() { Path = "icons/gift" } };

    private static bool IsCoolDownOver() =>
        GameState.Player.MrLastOffered is not { } last || GameTime.Now - last.ToDateTime() >= TimeSpan.FromSeconds(GameState.Player.Tuning.MegaRewardsCooldownSeconds);
}
