namespace Studio.Game;

/// <summary>The row of today's challenge.</summary>
public sealed class LobbyDailyChallengeData : BaseScrollerCellData;
