namespace Studio.Game;

/// <summary>The player wants to see another one's picture no more.</summary>
public sealed partial class ProfilePictureReportedCommand : IPlayerCommand
{
    public static PlayerCommand Create(long playerId) => new() { ProfilePictureReported = new() { PlayerId = playerId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (!player.ProfilePicturesReported.Contains(PlayerId))
        {
            player.ProfilePicturesReported.Add(PlayerId);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
