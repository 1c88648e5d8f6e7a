namespace Studio.Game;

/// <summary>The row data of <see cref="LobbyDuelJourneyView"/>.</summary>
public sealed class LobbyDuelJourneyData : BaseScrollerCellData;
