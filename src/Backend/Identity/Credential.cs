namespace Studio.Backend;

/// <summary>A way to open an account. The password is a hash, or empty if the key is sufficient.</summary>
internal sealed record Credential(long Id, long AccountId, string Password);
