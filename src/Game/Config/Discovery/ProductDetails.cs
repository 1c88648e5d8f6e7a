namespace Studio.Services.Discovery;

public sealed partial class ProductDetails
{
    /// <summary>The store page of the released app. Null if the product has none.</summary>
    public string? AppUrl => ProductionApplication?.AndroidAppUrl;
}
