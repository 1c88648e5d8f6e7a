/*
 * Names error codes for service replies; SocialManager itself sets FailedToRetrievePlayerProfile
 * when an otherwise successful reply holds no valid profile.
 */
namespace Studio.Game;

/// <summary>The error codes of the social service.</summary>
public static class SocialErrorCodes
{
    public const int ScreennameTooShort = 9001;
    public const int ScreennameProfane = 9002;
    public const int ScreennameTaken = 9003;
    public const int ScreennameTooFrequent = 9004;
    public const int ScreennameTooLong = 9005;
    public const int FailedToRetrievePlayerProfile = 9100;
}
