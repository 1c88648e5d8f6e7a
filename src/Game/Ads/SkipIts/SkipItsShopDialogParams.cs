namespace Studio.Game;

/// <summary>Asks for the shop of Skip-Its.</summary>
public sealed class SkipItsShopDialogParams : BaseDialogParams<bool>
{
    public SkipItsShopDialogParams()
    {
        AssetName = "UI/SkipIts/" + nameof(SkipItsShopDialog);
        IsSystemDialog = true;
    }
}
