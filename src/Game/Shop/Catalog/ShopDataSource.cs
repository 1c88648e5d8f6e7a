namespace Studio.Game;

/// <summary>A source of items for a shelf, used while its requirements are met.</summary>
public sealed partial class ShopDataSource : IHasRequirements;
