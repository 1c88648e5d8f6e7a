namespace Studio.Game;

/// <summary>The types of advert events.</summary>
public enum AdNoticeKind
{
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,

    /// <summary>The player has earned the reward.</summary>
    Rewarded,

    /// <summary>A full-screen advert has closed.</summary>
    Hidden,

    /// <summary>The impression has earned revenue.</summary>
    RevenuePaid,
}
