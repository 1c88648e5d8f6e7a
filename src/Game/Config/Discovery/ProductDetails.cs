namespace Studio.Services.Discovery;

public sealed partial class ProductDetails
{
    /// <summary>The released app's page in the store; null for a product without one.</summary>
    public string? AppUrl => ProductionApplication?.AndroidAppUrl;
}
