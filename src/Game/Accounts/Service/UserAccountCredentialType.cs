namespace Studio.Game;

/// <summary>What an account can be opened with.</summary>
public enum UserAccountCredentialType
{
    UnknownCredentialType,
    DeviceCredentials,
    EmailCredentials,
    AppleCredentials,
    GoogleCredentials,
    FacebookCredentials,
}
