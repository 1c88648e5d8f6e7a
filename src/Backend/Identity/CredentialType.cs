namespace Studio.Backend;

/// <summary>What an account can be opened with.</summary>
internal enum CredentialType
{
    Device = 1,
    Email = 2,
    Apple = 3,
    Google = 4,
    Facebook = 5,
}
