namespace Studio.Backend;

/// <summary>The kinds of credentials with which an account can be opened.</summary>
internal enum CredentialType
{
    Device = 1,
    Email = 2,
    Apple = 3,
    Google = 4,
    Facebook = 5,

    /// <summary>The revoked key of a device. Games never receive it.</summary>
    EndedDevice = 101,
}
