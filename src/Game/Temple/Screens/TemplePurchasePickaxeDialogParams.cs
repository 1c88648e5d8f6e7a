/*
 * Presets the result to true, which TemplePurchasePickaxeDialog itself doesn't change.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="TemplePurchasePickaxeDialog"/>.</summary>
public sealed class TemplePurchasePickaxeDialogParams : BaseDialogParams<bool>
{
    public TemplePurchasePickaxeDialogParams()
    {
        Result = true;
    }
}
