namespace Studio.Game;

/// <summary>Asks for the dialog that sells pickaxes.</summary>
public sealed class TemplePurchasePickaxeDialogParams : BaseDialogParams<bool>
{
    public TemplePurchasePickaxeDialogParams()
    {
        Result = true;
    }
}
