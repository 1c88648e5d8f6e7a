namespace Studio.Game;

/// <summary>Notes that the player has seen a message.</summary>
public sealed partial class MarkMOTDSeenCommand : IPlayerCommand
{
    public static PlayerCommand Create(long motdId) => new() { MarkMotdSeen = new() { MotdId = motdId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (!player.SeenMotds.Contains(MotdId))
        {
            player.SeenMotds.Add(MotdId);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
