namespace Studio.Game;

/// <summary>A shop: its shelves by name.</summary>
public sealed partial class ShopComponent : IHasRequirements;
