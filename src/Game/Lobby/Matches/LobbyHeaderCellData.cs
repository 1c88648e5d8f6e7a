namespace Studio.Game;

/// <summary>A heading in the match list.</summary>
public sealed class LobbyHeaderCellData : BaseScrollerCellData
{
    /// <summary>The localized text.</summary>
    public string text = "";
}
