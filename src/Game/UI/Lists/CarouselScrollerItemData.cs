namespace Studio.Game;

/// <summary>What one entry of a carousel shows.</summary>
public class CarouselScrollerItemData : BaseScrollerCellData;
