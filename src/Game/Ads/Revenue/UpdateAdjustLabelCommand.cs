namespace Studio.Game;

/// <summary>Keeps the label of the advert that brought the player to the game.</summary>
public sealed partial class UpdateAdjustLabelCommand : IPlayerCommand
{
    public static PlayerCommand Create(string label) => new() { UpdateAdjustLabel = new() { AdjustLabel = label } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.AdjustAttributionLabel = AdjustLabel;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
