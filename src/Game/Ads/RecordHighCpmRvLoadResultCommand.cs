/*
 * Moves the player between price tiers according to a sliding window of load results. Each run
 * adds one attempt, drops the oldest beyond the window size, and compares successes and failures
 * with configurable thresholds. A change moves by one tier and empties the window.
 */
namespace Studio.Game;

/// <summary>Records the latest attempts to load high-CPM videos, and adjusts the player's price tier to their results.</summary>
public sealed partial class RecordHighCpmRvLoadResultCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RecordHighCpmRvLoadResultCommand>();
    private static readonly string[] _tiers = ["Low", "Medium", "High", "Highest"];

    public static PlayerCommand Create(bool success, string tier) => new() { RecordHighCpmLoadResult = new() { LoadSucceeded = success, Tier = tier } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.AssignedHighCpmRvTier.Length == 0)
        {
            player.AssignedHighCpmRvTier = "High";
        }

        var attempts = player.HighCpmRvLoadAttempts;
        attempts.Add(new RvLoadAttempt { Success = LoadSucceeded, RvTier = Tier });
        while (attempts.Count > Math.Max(1, Setting("highRVTierWindowSize", 5)))
        {
            attempts.RemoveAt(0);
        }

        int successes = attempts.Count(attempt => attempt.Success);
        // Promotion is checked first, so it wins if both thresholds are met. With the defaults, 3
        // successes among up to 5 attempts promote, while demotion takes 5 failures, a full window
        // without a success.
        int step = successes >= Setting("highRVTierUpThreshold", 3) ? 1 : attempts.Count - successes >= Setting("highRVTierDownThreshold", 5) ? -1 : 0;
        int tier = Array.IndexOf(_tiers, player.AssignedHighCpmRvTier);
        // An unknown tier name is kept as it is. At either end the clamp returns the same tier, so
        // nothing is reported and the window stays.
        string next = tier < 0 ? player.AssignedHighCpmRvTier : _tiers[Math.Clamp(tier + step, 0, _tiers.Length - 1)];
        if (next != player.AssignedHighCpmRvTier)
        {
            _log.Info($"Player {player.Id} moved from {player.AssignedHighCpmRvTier} to {next} due to {(step > 0 ? "promote" : "demote")}");
            Stats.Count(StatsAction.high_cpm_rv_tier_changed, (StatsProp.old_tier, player.AssignedHighCpmRvTier), (StatsProp.new_tier, next));
            player.AssignedHighCpmRvTier = next;
            // Without this, the same results would move the player again on the next attempt.
            attempts.Clear();
        }

        return PlayerCommandResult.OK();
    }

    private static int Setting(string name, int defaultValue) => ServiceLocator.RemoteConfiguration.GetInt(name, defaultValue);
}
