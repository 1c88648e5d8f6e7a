namespace Studio.Game;

/// <summary>The data of a <see cref="PlayerSearchResultsRow"/>.</summary>
public sealed class PlayerSearchResultsData : ListCellData
{
    public required PlayerProfile LoadedProfile { get; init; }

    /// <summary>The dialog that contains the row.</summary>
    public required FindPlayerDialog ParentDialog { get; init; }
}
