namespace Studio.Game.Tests;

/// <summary>A row that counts how often it receives new data.</summary>
public sealed class TestListCell : ListCellItem
{
    public int Renders { get; private set; }

    public override void OnNewDataReceived() => Renders++;
}
