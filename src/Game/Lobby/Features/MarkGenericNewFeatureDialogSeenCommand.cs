namespace Studio.Game;

/// <summary>Counts that a feature was announced to the player.</summary>
public sealed partial class MarkGenericNewFeatureDialogSeenCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<MarkGenericNewFeatureDialogSeenCommand>();

    public static PlayerCommand Create(int featureEtid) => new() { MarkGenericNewFeatureDialogSeen = new() { FeatureEntityTemplateId = featureEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info($"Marking Generic New Feature Dialog Seen for feature {FeatureEntityTemplateId}");
        var seen = FtueUnlockingFeaturesManager.GetState(player).NewDialogSeenCountByFeatureEtid;
        seen[FeatureEntityTemplateId] = seen.GetValueOrDefault(FeatureEntityTemplateId) + 1;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
