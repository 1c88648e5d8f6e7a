namespace Studio.Game;

/// <summary>The row of the match list with the events that have a free match.</summary>
public sealed class LobbyFeaturesCellData : BaseScrollerCellData
{
    public required List<OpenEvent> Features { get; init; }
}
