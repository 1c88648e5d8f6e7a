namespace Studio.Game;

/// <summary>Records the label of the advert through which the player found the game.</summary>
public sealed partial class UpdateAdjustLabelCommand : ISimpleCommand
{
    public static PlayerCommand Create(string label) => new() { UpdateAdjustLabel = new() { AdjustLabel = label } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.AdjustAttributionLabel = AdjustLabel;
        return PlayerCommandResult.OK();
    }
}
