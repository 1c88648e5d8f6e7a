namespace Studio.Game;

/// <summary>Notes whether an interstitial that pays well could be loaded for the player.</summary>
public sealed partial class LogIttQualityCommand : IPlayerCommand
{
    public static PlayerCommand Create(bool successful) => new() { LogIttQuality = new() { LoadSuccess = successful } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.LogIttFeedback(LoadSuccess);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
