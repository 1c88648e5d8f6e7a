namespace Studio.Game;

/// <summary>Sells something in the store. It stays while the store asks for the money, and closes when that was paid.</summary>
public abstract class SellingDialog<TParams> : BaseDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    private IDisposable? _suppression;

    /// <summary>Nobody leaves while the store asks for the money.</summary>
    public override void OnEscapePressed()
    {
        if (!ServiceLocator.Purchases.IsBuying)
        {
            Close();
        }
    }

    protected override void Show() => _suppression = MainAdBanner.SuppressForNow();

    protected override void BeforeClose() => _suppression?.Dispose();

    /// <summary>Buys, celebrates what the player really got, and closes with true. Without a payment the dialog stays.</summary>
    protected async Task Buy(StoreOrder order)
    {
        if (await ServiceLocator.Purchases.Buy(order) is { } result)
        {
            Parameters.Result = true;
            await ShopDialog.AwaitCelebrateGrants(result.Grants ?? []);
            Close();
        }
    }
}
