namespace Studio.Game;

/// <summary>A kind of card on the home screen.</summary>
/// <param name="Name">Tutorials call it so.</param>
/// <param name="Layout">Its cards are copies of it.</param>
public sealed record CarouselItemType(string Name, string Layout);
