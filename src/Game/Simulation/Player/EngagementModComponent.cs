namespace Studio.Game;

/// <summary>Defines factors that adjust goals and prices to how much the player plays.</summary>
public sealed partial class EngagementModComponent
{
    /// <summary>Returns the current player's average number of turns per day, rounded down. Returns 0 if there isn't enough data yet.</summary>
    public float CalcDailyTurnsAvg()
    {
        var turns = GameState.Player.RecentDaysTurnsPlayed;
        int days = Math.Min(DailyTurnsAvg.AvgDays, turns.Count);
        return turns.Count < DailyTurnsAvg.MinDays || days <= 0 ? 0 : turns.Skip(turns.Count - days).Sum() / days;
    }

    /// <summary>Gets the factor for the current player. Returns false if there is none.</summary>
    public bool TryGetValue(out float value)
    {
        value = 0;
        if (!ServiceLocator.Requirements.CheckRequirements(Requirements, GameState.Player, GameTime.Now))
        {
            return false;
        }

        float measure = CalcMethodCase == CalcMethodOneofCase.DailyTurnsAvg ? CalcDailyTurnsAvg() : 0;
        var mod = ModValues.FirstOrDefault(m => m.MinThreshold <= measure && (m.MaxThreshold <= 0 || measure <= m.MaxThreshold));
        value = mod?.Value ?? 0;
        return mod is not null;
    }
}
