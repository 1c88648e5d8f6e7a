namespace Studio.Backend;

/// <summary>One way into an account. The password is a hash, or empty where the key is enough.</summary>
internal sealed record Credential(long Id, long AccountId, string Password);
