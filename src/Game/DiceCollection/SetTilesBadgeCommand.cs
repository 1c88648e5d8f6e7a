namespace Studio.Game;

/// <summary>Sets the badge that shows that the player can afford a tile of a set.</summary>
public sealed partial class SetTilesBadgeCommand : ISimpleCommand
{
    public static PlayerCommand Create(int tileCurrId) => new() { SetTilesBadge = new() { TileCurrEtid = tileCurrId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        (player.CosmeticsState ??= new()).BadgesActive[TileCurrEtid] = true;
        return PlayerCommandResult.OK();
    }
}
