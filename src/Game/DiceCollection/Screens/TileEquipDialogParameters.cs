namespace Studio.Game;

/// <summary>Parameters of <see cref="TileEquipDialog"/>.</summary>
public sealed class TileEquipDialogParameters : BaseDialogParams<bool>
{
    public TileEquipDialogParameters()
    {
        Result = true;
    }

    /// <summary>-1 for the classic look.</summary>
    public required int TileEtid { get; init; }

    public required TileSetComponent TileSetComponent { get; init; }
}
