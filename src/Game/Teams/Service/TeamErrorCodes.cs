namespace Studio.Game;

/// <summary>Why the service of teams did not do what it was asked.</summary>
public static class TeamErrorCodes
{
    public const int TeamFull = 15003;
    public const int LevelTooLow = 15006;

    /// <summary>An officer of the team has to let the player in.</summary>
    public const int WaitingForApproval = 15007;
    public const int NameTooShort = 15008;
    public const int NameTooLong = 15009;
    public const int NameNotAllowed = 15010;
    public const int NameChangedTooFrequently = 15013;

    /// <summary>Too many players wait to be let into the team.</summary>
    public const int TooManyApplicants = 15014;
    public const int JoinedTooOften = 15015;
}
