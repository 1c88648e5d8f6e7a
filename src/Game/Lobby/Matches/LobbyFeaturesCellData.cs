namespace Studio.Game;

/// <summary>The row of the match list with the features that wait for the player.</summary>
public sealed class LobbyFeaturesCellData : BaseScrollerCellData
{
    public required List<OpenEvent> Features { get; init; }
}
