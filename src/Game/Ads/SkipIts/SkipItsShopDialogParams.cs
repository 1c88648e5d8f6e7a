/*
 * Makes the shop a system dialog whose result is a bool.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="SkipItsShopDialog"/>.</summary>
public sealed class SkipItsShopDialogParams : BaseDialogParams<bool>
{
    public SkipItsShopDialogParams()
    {
        IsSystemDialog = true;
    }
}
