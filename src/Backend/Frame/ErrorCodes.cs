/*
 * Numbers that tell a game why its request failed. Code that refuses a request throws a
 * RefusedException with one of them, and JsonServiceEndpoint catches it and replies with
 * "Successful" false and the number as "ErrorCode". A reply without an "ErrorCode" gets 0, so no
 * refusal may use 0. Games receive the bare numbers, so changing one changes what they are told.
 */
namespace Studio.Backend;

/// <summary>The reasons for which services refuse requests, as games know them.</summary>
internal static class ErrorCodes
{
    /// <summary>
    /// Used before any service is called: JsonServiceEndpoint refuses with it if the body isn't a
    /// JSON object, has duplicate properties or doesn't match its signature.
    /// </summary>
    public const int UnreadableRequest = 1002;
    public const int InvalidSession = 1004;
    public const int ExpiredSession = 1005;
    /// <summary>
    /// Thrown by PlayLimits if a player reports more points than can have been earned by now. It is
    /// temporary, because the same report can succeed later.
    /// </summary>
    public const int EarnedTooFast = 1006;
    public const int DuplicateEmail = 1100;
    public const int DuplicateDeviceKey = 1101;
    public const int NoEmail = 1102;
    public const int NoPassword = 1104;
    public const int InvalidEmail = 1105;
    public const int CredentialTypeAlreadyAttached = 1106;
    public const int UnknownEmail = 1108;

    /// <summary>The device's key was revoked. If the game were told that the key is unknown, it would start with a new player.</summary>
    public const int AccountLocked = 1111;

    public const int AccountNotFound = 1112;
    public const int AccountDeleted = 1114;
    public const int NoMail = 1120;
    public const int TooManyAccounts = 1121;
    public const int UnknownPromoCode = 5001;
    public const int ExpiredPromoCode = 5002;
    public const int PrematurePromoCode = 5003;
    public const int ClaimsExhaustedPromoCode = 5004;
    public const int UserAlreadyClaimedPromoCode = 5005;
    public const int InvalidClaimPromoCode = 5007;
    public const int NameTooShort = 9001;
    public const int NameNotAllowed = 9002;
    public const int NameTooFrequent = 9004;
    public const int NameTooLong = 9005;
    public const int AlreadyConnected = 13005;
    public const int SecondTeam = 15001;
    public const int TeamFull = 15003;
    public const int NotInTeam = 15004;
    public const int LeaderCannotLeave = 15005;
    public const int LevelTooLow = 15006;
    public const int WaitingForApproval = 15007;
    public const int TeamNameTooShort = 15008;
    public const int TeamNameTooLong = 15009;
    public const int TeamNameNotAllowed = 15010;
    public const int BadEmblem = 15011;
    public const int NoTeamRight = 15012;
    public const int TeamNameTooFrequent = 15013;
    public const int TooManyApplicants = 15014;
    public const int JoinedTooOften = 15015;
    public const int TooManyMatches = 16001;
    public const int Blocked = 16017;
    public const int RegionLocked = 40021;
    public const int WrongMatch = 90000;
    public const int TurnNotStored = 90001;
}
