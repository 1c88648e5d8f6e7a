namespace Studio.Game;

/// <summary>Room between other cells.</summary>
public sealed class EmptyScrollerCellView : BaseScrollerCellView<BaseScrollerCellData>;
