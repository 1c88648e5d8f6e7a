namespace Studio.Game;

/// <summary>The error codes of the team service.</summary>
public static class TeamErrorCodes
{
    public const int TeamFull = 15003;
    public const int LevelTooLow = 15006;

    /// <summary>The player has applied, and an officer of the team must approve.</summary>
    public const int WaitingForApproval = 15007;
    public const int NameTooShort = 15008;
    public const int NameTooLong = 15009;
    public const int NameNotAllowed = 15010;
    public const int NameChangedTooFrequently = 15013;

    /// <summary>Too many players are waiting for approval by the team.</summary>
    public const int TooManyApplicants = 15014;
    public const int JoinedTooOften = 15015;
}
