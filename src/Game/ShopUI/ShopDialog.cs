namespace Studio.Game;

/// <summary>The shop as a dialog. It can't be opened yet.</summary>
public static class ShopDialog
{
    private static readonly Logger _log = Logger.For(typeof(ShopDialog));

    /// <summary>Ends when the dialog closes.</summary>
    public static Task<ShopPurchaseResult> Display(ShoppingContext context, string source)
    {
        _log.Info($"The shop for {context} is not open yet");
        return Task.FromResult(new ShopPurchaseResult());
    }
}
