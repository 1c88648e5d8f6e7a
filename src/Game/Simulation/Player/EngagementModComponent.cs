namespace Studio.Game;

/// <summary>Factors by which goals and prices follow how much the player plays.</summary>
public sealed partial class EngagementModComponent
{
    /// <summary>The current player's turns a day over the last days, in whole turns; 0 before there are enough days.</summary>
    public float CalcDailyTurnsAvg()
    {
        var turns = GameState.Player.RecentDaysTurnsPlayed;
        int days = Math.Min(DailyTurnsAvg.AvgDays, turns.Count);
        return turns.Count < DailyTurnsAvg.MinDays || days <= 0 ? 0 : turns.Skip(turns.Count - days).Sum() / days;
    }

    /// <summary>The factor for the current player now, if there is one.</summary>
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
