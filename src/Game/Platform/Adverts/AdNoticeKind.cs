namespace Studio.Game;

/// <summary>What can happen to an advert.</summary>
public enum AdNoticeKind
{
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,

    /// <summary>The player has earned what a rewarded advert promises.</summary>
    Rewarded,

    /// <summary>A full-screen advert is gone.</summary>
    Hidden,

    /// <summary>The showing has earned something.</summary>
    RevenuePaid,
}
