namespace Studio.Game;

/// <summary>Counts an advert that has loaded and pays well.</summary>
public sealed partial class LogHighCPMCommand : IPlayerCommand
{
    public static PlayerCommand Create(bool isRewardedVideo) => new() { LogHighCpm = new() { IsRv = isRewardedVideo } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (IsRv)
        {
            player.HighCpmRvLoadCount++;
        }
        else
        {
            player.HighCpmIttLoadCount++;
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
