/*
 * Obtains an account from the phone's sign-in, then passes its token to the account manager and
 * puts the reply into the result.
 */
namespace Studio.Game;

/// <summary>Signs in with the account of the phone's manufacturer.</summary>
public sealed class AppleBindings(UserAccountManager accounts)
{
    private readonly ISignInPartner _partner = GameApp.Current.SignInPartners(UserAccountCredentialType.AppleCredentials);

    public async Task<AppleConnectResult> Login()
    {
        var result = new AppleConnectResult();
        // No account counts as cancelling, so the account manager isn't called.
        if (await _partner.SignIn([]).UntilRestart() is not { } account)
        {
            result.DidCancel = true;
            return result;
        }

        result.FullName = account.FullName;
        result.Conclude(await accounts.ConnectWithApple(account.Token));
        return result;
    }
}
