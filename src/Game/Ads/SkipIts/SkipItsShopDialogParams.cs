namespace Studio.Game;

/// <summary>Asks for the shop of Skip-Its.</summary>
public sealed class SkipItsShopDialogParams : BaseDialogParams<bool>
{
    public SkipItsShopDialogParams()
    {
        IsSystemDialog = true;
    }
}
