namespace Studio.Game;

/// <summary>The shop as a dialog. It can't be opened yet, and says so.</summary>
public sealed partial class ShopDialog : BaseDialog
{
    /// <summary>Ends when the dialog closes.</summary>
    public static async Task<ShopPurchaseResult> Display(ShoppingContext context, string source)
    {
        await AlertDialog.Display(Loc.alize("shop_closed_header"), Loc.alize("shop_closed_body"));
        return new ShopPurchaseResult();
    }
}
