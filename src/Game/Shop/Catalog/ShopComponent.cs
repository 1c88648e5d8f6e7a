namespace Studio.Game;

/// <summary>A shop with its shelves by name.</summary>
public sealed partial class ShopComponent : IHasRequirements;
