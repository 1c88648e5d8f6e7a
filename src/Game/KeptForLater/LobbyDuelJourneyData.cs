namespace Studio.Game;

/// <summary>The row of the journey of duels.</summary>
public sealed class LobbyDuelJourneyData : BaseScrollerCellData;
