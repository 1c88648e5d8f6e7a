namespace Studio.Game;

/// <summary>Why the identity service refuses.</summary>
public static class UserAccountErrorCodes
{
    public const int DuplicateEmailError = 1100;
    public const int NoPasswordProvided = 1104;
    public const int InvalidEmailProvided = 1105;
    public const int CredentialTypeAlreadyAttached = 1106;
    public const int UnknownEmail = 1108;

    /// <summary>The password was changed elsewhere since this device was signed in.</summary>
    public const int AccountLocked = 1111;

    /// <summary>There is no such account, or its password is another one.</summary>
    public const int AccountNotFound = 1112;

    /// <summary>Nothing on the device opens the account.</summary>
    public const int AccountRecoveryFailed = 1113;

    public const int AccountDeleted = 1114;

    /// <summary>The services can't send mails, whatever the address.</summary>
    public const int NoMail = 1120;

    /// <summary>So many players have begun behind this network address that the next must wait a little.</summary>
    public const int TooManyAccounts = 1121;
}
