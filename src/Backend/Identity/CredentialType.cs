namespace Studio.Backend;

/// <summary>What an account can be opened with.</summary>
internal enum CredentialType
{
    Device = 1,
    Email = 2,
    Apple = 3,
    Google = 4,
    Facebook = 5,

    /// <summary>The key of a device that opens nothing any more. Games never see it.</summary>
    EndedDevice = 101,
}
