/*
 * Create wraps the feature id in a player command, and Run raises that feature's count, which
 * HasSeenNewFeatureDialog reads: above zero, the feature is not announced again.
 */
namespace Studio.Game;

/// <summary>Counts how often a feature was announced to the player.</summary>
public sealed partial class MarkGenericNewFeatureDialogSeenCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<MarkGenericNewFeatureDialogSeenCommand>();

    public static PlayerCommand Create(int featureEtid) => new() { MarkGenericNewFeatureDialogSeen = new() { FeatureEntityTemplateId = featureEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Marking Generic New Feature Dialog Seen for feature {FeatureEntityTemplateId}");
        var seen = FtueUnlockingFeaturesManager.GetState(player).NewDialogSeenCountByFeatureEtid;
        // A feature without an entry counts from 0, so the first run stores 1 and a second one 2.
        seen[FeatureEntityTemplateId] = seen.GetValueOrDefault(FeatureEntityTemplateId) + 1;
        return PlayerCommandResult.OK();
    }
}
