namespace Studio.Game;

/// <summary>A headline among the matches.</summary>
public sealed class LobbyHeaderCellData : BaseScrollerCellData
{
    /// <summary>The header in the player's language.</summary>
    public string text = "";
}
