using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A credential as shown to its own player's game, without the password.</summary>
internal sealed record CredentialView(long Id, string Key, CredentialType Type)
{
    public JsonObject ToJson() => new()
    {
        ["credentialId"] = Id,
        ["credentialKey"] = Key,
        ["verified"] = Type != CredentialType.Email,
        ["credentialType"] = (int)Type,
    };
}
