namespace Studio.Game;

public sealed class DuelJourneyBossStatsDialogParams : BaseDialogParams<bool>
{
    /// <summary>How often each boss was defeated, by the boss's id.</summary>
    public required IReadOnlyDictionary<string, int> Counts { get; init; }
}
