namespace Studio.Game;

/// <summary>The kinds of credentials that can open an account.</summary>
public enum UserAccountCredentialType
{
    UnknownCredentialType,
    DeviceCredentials,
    EmailCredentials,
    AppleCredentials,
    GoogleCredentials,
    FacebookCredentials,
}
