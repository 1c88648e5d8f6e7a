namespace Studio.Game;

/// <summary>A player who was found.</summary>
public sealed class PlayerSearchResultsData : ListCellData
{
    public required PlayerProfile LoadedProfile { get; init; }

    /// <summary>The dialog that shows the row.</summary>
    public required FindPlayerDialog ParentDialog { get; init; }
}
