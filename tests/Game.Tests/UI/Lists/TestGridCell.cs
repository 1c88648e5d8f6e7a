namespace Studio.Game.Tests;

/// <summary>A cell that counts how often it receives new data.</summary>
public sealed class TestGridCell : GridCellItem
{
    public int Renders { get; private set; }

    public override void OnNewDataReceived() => Renders++;
}
