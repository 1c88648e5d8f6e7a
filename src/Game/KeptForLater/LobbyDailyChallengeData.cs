namespace Studio.Game;

/// <summary>The row data of <see cref="LobbyDailyChallengeView"/>.</summary>
public sealed class LobbyDailyChallengeData : BaseScrollerCellData;
