namespace Studio.Game;

/// <summary>Empty space between cells.</summary>
public sealed class EmptyScrollerCellView : BaseScrollerCellView<BaseScrollerCellData>;
