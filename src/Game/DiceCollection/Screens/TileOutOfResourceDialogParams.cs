namespace Studio.Game;

/// <summary>Asks whether the player wants to play for what he lacks.</summary>
public sealed class TileOutOfResourceDialogParams : BaseDialogParams<bool>
{
    public TileOutOfResourceDialogParams()
    {
        Result = true;
    }

    public BaseDialog? ParentDialog { get; init; }
}
