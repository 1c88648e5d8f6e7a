namespace Studio.Game;

/// <summary>Asks whether the player wants to play for what he lacks.</summary>
public sealed class TileOutOfResourceDialogParameters : BaseDialogParams<bool>
{
    public TileOutOfResourceDialogParameters()
    {
        AssetName = "UI/Tiles/" + nameof(TileOutOfResourceDialog);
        Result = true;
    }

    public BaseDialog? ParentDialog { get; init; }
}
