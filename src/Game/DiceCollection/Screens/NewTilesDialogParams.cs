namespace Studio.Game;

/// <summary>Asks to announce the second set of dice.</summary>
public sealed class NewTilesDialogParams : BaseDialogParams
{
    public NewTilesDialogParams() => AssetName = "UI/Tiles/" + nameof(NewTilesDialog);
}
