/*
 * Create wraps the feature id in a player command, and Run sets that feature's entry in the
 * player's logged unlocks, which LogFeatureUnlockedIfRequired checks before it enqueues another.
 */
namespace Studio.Game;

/// <summary>Records that a feature was unlocked for the player.</summary>
public sealed partial class LogFeatureUnlockedCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<LogFeatureUnlockedCommand>();

    public static PlayerCommand Create(int featureEtid) => new() { LogFeatureUnlocked = new() { FeatureEntityTemplateId = featureEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Logging Feature Unlocked for feature {FeatureEntityTemplateId}");
        var logged = FtueUnlockingFeaturesManager.GetState(player).LoggedUnlocksByFeatureEtid;
        // A repeat is only noted in the log: writing true again changes nothing, so the command
        // still succeeds.
        if (logged.GetValueOrDefault(FeatureEntityTemplateId))
        {
            _log.Info("already logged unlock, probably we queued multiple unlock commands at the same time");
        }

        logged[FeatureEntityTemplateId] = true;
        return PlayerCommandResult.OK();
    }
}
