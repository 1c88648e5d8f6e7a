/*
 * Carries the unlocked set, whose name and tiles the dialog reads when it shows.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="UnlockTileSetDialog"/>.</summary>
public sealed class UnlockTileSetDialogParameters : BaseDialogParams<bool>
{
    public UnlockTileSetDialogParameters()
    {
        Result = true;
    }

    public required EntityTemplate TileSetEt { get; init; }
}
