namespace Studio.Game;

/// <summary>A boss in the collection, and how often the player has defeated them.</summary>
public sealed record DuelJourneyBossRecord(DuelJourneyLocalComponent.Types.Character Boss, int Count, bool IsHard);
