namespace Studio.Game;

/// <summary>A match in the lobby's list.</summary>
public sealed class LobbyMatchCellData : BaseScrollerCellData
{
    public enum Status
    {
        PlayerCanPlay,
        WaitingForOpponent,
        Completed,
    }

    /// <summary>The list that shows it.</summary>
    public required LobbyScrollerView LobbyScrollerView { get; init; }

    public required Match match { get; init; }

    public required Status status { get; init; }
}
