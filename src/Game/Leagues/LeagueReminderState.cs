namespace Studio.Game;

/// <summary>The subject of a league reminder.</summary>
public enum LeagueReminderState
{
    /// <summary>The player is in first place.</summary>
    First,

    /// <summary>The player would be promoted, and could reach the first place.</summary>
    AlmostFirst,

    /// <summary>The player could still be promoted.</summary>
    AlmostPromotion,
}
