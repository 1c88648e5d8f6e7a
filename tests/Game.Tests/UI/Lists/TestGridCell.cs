namespace Studio.Game.Tests;

/// <summary>A cell that records where it was shown.</summary>
public sealed class TestGridCell : GridCellItem
{
    public int Renders { get; private set; }

    public override void OnNewDataReceived() => Renders++;
}
