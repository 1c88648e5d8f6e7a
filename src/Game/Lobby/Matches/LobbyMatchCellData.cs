namespace Studio.Game;

/// <summary>A match in the match list.</summary>
public sealed class LobbyMatchCellData : BaseScrollerCellData
{
    public enum Status
    {
        PlayerCanPlay,
        WaitingForOpponent,
        Completed,
    }

    /// <summary>The list that contains the match.</summary>
    public required LobbyScrollerView LobbyScrollerView { get; init; }

    public required Match match { get; init; }

    public required Status status { get; init; }
}
