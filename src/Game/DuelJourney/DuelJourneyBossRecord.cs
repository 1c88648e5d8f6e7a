namespace Studio.Game;

/// <summary>How often a boss was beaten; 0 for one that is still to be met.</summary>
public sealed record DuelJourneyBossRecord(DuelJourneyLocalComponent.Types.Character Boss, int Count, bool IsHard);
