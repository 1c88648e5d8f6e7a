namespace Studio.Game;

/// <summary>Tells the player by a badge that he can afford a tile of a set.</summary>
public sealed partial class SetTilesBadgeCommand : IPlayerCommand
{
    public static PlayerCommand Create(int tileCurrId) => new() { SetTilesBadge = new() { TileCurrEtid = tileCurrId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        (player.CosmeticsState ??= new()).BadgesActive[TileCurrEtid] = true;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
