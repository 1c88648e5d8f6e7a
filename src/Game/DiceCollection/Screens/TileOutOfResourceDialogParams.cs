namespace Studio.Game;

/// <summary>Parameters of <see cref="TileOutOfResourceDialog"/>. The result is whether the player wants to play.</summary>
public sealed class TileOutOfResourceDialogParams : BaseDialogParams<bool>
{
    public TileOutOfResourceDialogParams()
    {
        Result = true;
    }

    public BaseDialog? ParentDialog { get; init; }
}
