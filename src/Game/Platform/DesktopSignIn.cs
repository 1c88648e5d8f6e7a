using System.Security.Cryptography;

namespace Studio.Game;

/// <summary>Simulates a sign-in partner. Each device has one account, which is proven by a secret stored on the device.</summary>
public sealed class DesktopSignIn(UserAccountCredentialType partner) : ISignInPartner
{
    public Task<PartnerAccount?> SignIn(IReadOnlyList<string> permissions, bool isLimited = false)
    {
        string key = "sign_in_" + partner;
        var preferences = GameApp.Current.Preferences;
        if (preferences.GetString(key).Length == 0)
        {
            preferences.SetString(key, Convert.ToHexString(RandomNumberGenerator.GetBytes(32)));
            preferences.Save();
        }

        string secret = preferences.GetString(key);
        return Task.FromResult<PartnerAccount?>(new(secret, BitConverter.ToUInt32(SHA256.HashData(Convert.FromHexString(secret)))));
    }

    public Task Invite(string message) => Task.CompletedTask;
}
