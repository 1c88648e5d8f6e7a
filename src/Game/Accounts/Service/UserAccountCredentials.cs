namespace Studio.Game;

/// <summary>One credential of an account, without its secret.</summary>
public sealed class UserAccountCredentials
{
    public long CredentialId { get; init; }

    public UserAccountCredentialType CredentialType { get; init; }

    /// <summary>An e-mail address, or the key that opens the account from this device.</summary>
    public string CredentialKey { get; init; } = "";

    public bool IsVerified { get; init; }

    public static UserAccountCredentials Parse(Dictionary<string, object?> json) => new()
    {
        CredentialId = json.SafeGetLong("credentialId"),
        CredentialKey = json.SafeGetString("credentialKey"),
        IsVerified = json.SafeGetBool("verified"),
        CredentialType = (UserAccountCredentialType)json.SafeGetInt("credentialType"),
    };

    public Dictionary<string, object?> Serialize() => new()
    {
        ["credentialId"] = CredentialId,
        ["credentialKey"] = CredentialKey,
        ["verified"] = IsVerified,
        ["credentialType"] = (int)CredentialType,
    };

    /// <summary>Returns a text that tells the player how the account is opened.</summary>
    public string GetAccountDescriptionText()
    {
        string type = CredentialType switch
        {
            UserAccountCredentialType.EmailCredentials => "email",
            UserAccountCredentialType.AppleCredentials => "apple",
            UserAccountCredentialType.GoogleCredentials => "google",
            UserAccountCredentialType.FacebookCredentials => "facebook",
            _ => "unknown",
        };
        return Loc.alize(
            "account_login_info_" + type,
            "credentialType", CredentialType.ToString(),
            "credentialKey", CredentialKey,
            "credentialId", StringUtils.FormatNumber(CredentialId));
    }
}
