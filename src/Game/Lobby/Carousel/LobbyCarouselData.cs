namespace Studio.Game;

/// <summary>The row of the match list that holds the cards of features.</summary>
public sealed class LobbyCarouselData : BaseScrollerCellData;
