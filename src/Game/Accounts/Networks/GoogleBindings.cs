namespace Studio.Game;

/// <summary>Signs in with the account of a search company, and copies its name and picture to the player's profile.</summary>
public sealed class GoogleBindings(UserAccountManager accounts, SocialManager social)
{
    private readonly ISignInPartner _partner = GameApp.Current.SignInPartners(UserAccountCredentialType.GoogleCredentials);

    public async Task<GoogleConnectResult> Login()
    {
        var result = new GoogleConnectResult();
        if (await _partner.SignIn([]).UntilRestart() is { } account)
        {
            result.FullName = account.FullName;
            result.Conclude(await accounts.ConnectWithGoogle(account.Token, account.AuthCode));
            if (result.Successful && account.FullName.Length > 0)
            {
                await social.UpdatePrivateProfile(account.FullName, account.ImageUrl);
            }
        }
        else
        {
            result.DidCancel = true;
        }

        UserAccountManager.LogLoginCompleted(result);
        return result;
    }
}
