namespace Studio.Game;

/// <summary>Why the social service refuses.</summary>
public static class SocialErrorCodes
{
    public const int FailedToRetrievePlayerProfile = 9100;
}
