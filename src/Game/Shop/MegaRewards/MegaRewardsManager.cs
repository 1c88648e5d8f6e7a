namespace Studio.Game;

/// <summary>
/// Manages offers of external partners, which are shown among the game's own rewards. Each placement has one, which is loaded in advance.
/// </summary>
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

    /// <summary>Applies the settings and loads the first offers. If there are no valid settings, the previous ones are kept.</summary>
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

    /// <summary>Returns true if a placement has an offer and the cooldown is over.</summary>
    public bool IsAvailable(string placement, bool ignoreCooldown) =>
        Enabled && (ignoreCooldown || IsCoolDownOver()) && GetLoadedRewardsForPlacement(placement) is not null;

    /// <summary>Returns the loaded offers, or null if there are none.</summary>
    public MegaRewardsFetchedRewards? GetLoadedRewardsForPlacement(string placement) =>
        _fetchedRewards.GetValueOrDefault(placement) is { Rewards.Count: > 0 } found ? found : null;

    public MegaReward? GetFirstRewardForPlacement(string placement) => GetLoadedRewardsForPlacement(placement)?.Rewards[0];

    /// <summary>Starts the cooldown.</summary>
    public void RecordRewardsDisplayed() => MarkMRRewardsSeenCommand.Create().Enqueue().WrapErrors();

    /// <summary>Creates a grant that represents the offer in a list of rewards.</summary>
    public Grant CreateMegaRewardGrant() => new() { GrantType = GrantType.MegaRewardGrant, GrantAmount = 1, OverrideIcon = new() { Path = "icons/gift" } };

    private static bool IsCoolDownOver() =>
        GameState.Player.MrLastOffered is not { } last || GameTime.Now - last.ToDateTime() >= TimeSpan.FromSeconds(GameState.Player.Tuning.MegaRewardsCooldownSeconds);
}
