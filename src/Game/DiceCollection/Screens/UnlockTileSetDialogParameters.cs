namespace Studio.Game;

/// <summary>Asks to celebrate a new set of dice tiles.</summary>
public sealed class UnlockTileSetDialogParameters : BaseDialogParams<bool>
{
    public UnlockTileSetDialogParameters()
    {
        Result = true;
    }

    public required EntityTemplate TileSetEt { get; init; }
}
