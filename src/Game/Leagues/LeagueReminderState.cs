namespace Studio.Game;

/// <summary>What a reminder of the league is about; its looks are named after these.</summary>
public enum LeagueReminderState
{
    /// <summary>The player leads.</summary>
    First,

    /// <summary>The player rises, and could win.</summary>
    AlmostFirst,

    /// <summary>The player could rise.</summary>
    AlmostPromotion,
}
