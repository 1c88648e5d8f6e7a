namespace Studio.Game;

/// <summary>The row of the match list that contains the carousel with the features' cards.</summary>
public sealed class LobbyCarouselData : BaseScrollerCellData;
