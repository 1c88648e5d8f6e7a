namespace Studio.Game;

/// <summary>A type of card on the home screen.</summary>
/// <param name="Name">The name by which tutorials refer to the type.</param>
/// <param name="Layout">The layout of its cards.</param>
public sealed record CarouselItemType(string Name, string Layout);
