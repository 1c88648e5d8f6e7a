namespace Studio.Game;

/// <summary>Where a shelf takes items from, while its requirements pass.</summary>
public sealed partial class ShopDataSource : IHasRequirements;
