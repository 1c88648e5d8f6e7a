/*
 * Carries the dialog that closes along with this one when the player starts a match.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="TileOutOfResourceDialog"/>.</summary>
public sealed class TileOutOfResourceDialogParams : BaseDialogParams<bool>
{
    public TileOutOfResourceDialogParams()
    {
        Result = true;
    }

    public BaseDialog? ParentDialog { get; init; }
}
