namespace Studio.Game;

/// <summary>The error codes of the identity service.</summary>
public static class UserAccountErrorCodes
{
    public const int DuplicateEmailError = 1100;
    public const int NoPasswordProvided = 1104;
    public const int InvalidEmailProvided = 1105;
    public const int CredentialTypeAlreadyAttached = 1106;
    public const int UnknownEmail = 1108;

    /// <summary>The password was changed on another device after this one signed in.</summary>
    public const int AccountLocked = 1111;

    /// <summary>The account doesn't exist, or the password is wrong.</summary>
    public const int AccountNotFound = 1112;

    /// <summary>The device has no credentials that open the account.</summary>
    public const int AccountRecoveryFailed = 1113;

    public const int AccountDeleted = 1114;

    /// <summary>The services can't send mail to any address.</summary>
    public const int NoMail = 1120;

    /// <summary>Too many accounts were created from this network address. The player must wait a little.</summary>
    public const int TooManyAccounts = 1121;
}
