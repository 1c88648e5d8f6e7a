/*
 * Shows the unlocked partner buttons and runs their sign-ins through _taps, behind a loading
 * screen. The handlers reduce their results to success, account switch and cancellation, which
 * FinishConnect turns into a restart, the naming panel, an alert or nothing.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The buttons for signing in with an account of another company.</summary>
public sealed partial class CreateAccountScreenView
{
    public SceneObject ConnectFacebookButton = null!;
    public SceneObject ConnectAppleButton = null!;
    public SceneObject ConnectGoogleButton = null!;

    private static SocialNetworkManager Networks => ServiceLocator.Social.SocialNetworks;

    private void ShowPartners()
    {
        ConnectFacebookButton.SetActive(Feature.IsUnlocked(KnownETs.FeatureFacebookConnect));
        ConnectAppleButton.SetActive(Feature.IsUnlocked(KnownETs.FeatureAppleConnect));
        ConnectGoogleButton.SetActive(Feature.IsUnlocked(KnownETs.FeatureGoogleConnect));
    }

    private Task OnConnectWithFacebookClicked() => _taps.Run(async () =>
    {
        var result = await WithLoadingScreen("facebook_connect_loading_title", () => Networks.Facebook!.Login(Environment.Current.FacebookTokenPermissions));
        // This result has no cancel flag, so a missing approval counts as cancelling. No name is
        // passed, so the naming panel keeps the current one.
        await FinishConnect(result.Successful, result.DidSwitchAccounts, isCancelled: !result.PlayerApproved, "facebook_login_failed");
    });

    private Task OnConnectWithAppleClicked() => _taps.Run(() => Connect("apple", () => Networks.Apple!.Login()));

    private Task OnSignInWithGoogleClicked() => _taps.Run(() => Connect("google", () => Networks.Google!.Login()));

    /// <summary>
    /// The partner is a prefix for text keys: "apple" gives "apple_connect_loading_title" and
    /// "apple_connect_failed", to which FinishConnect adds "_title" and "_body".
    /// </summary>
    private async Task Connect<T>(string partner, Func<Task<T>> login) where T : PartnerConnectResult
    {
        var result = await WithLoadingScreen(partner + "_connect_loading_title", login);
        await FinishConnect(result.Successful, result.DidSwitchAccounts, result.DidCancel, partner + "_connect_failed", ProposeName(result.FullName));
    }

    private async Task FinishConnect(bool isSuccessful, bool didSwitchAccounts, bool isCancelled, string failure, string name = "")
    {
        // A switch must be tested before plain success, since an existing account that was just
        // opened needs a restart and not a new name.
        if (isSuccessful && didSwitchAccounts)
        {
            MainGame.Instance.Restart();
        }
        else if (isSuccessful)
        {
            await NameNewAccount(name);
        }
        else if (!isCancelled)
        {
            await AlertDialog.Display(Loc.alize(failure + "_title"), Loc.alize(failure + "_body"));
        }
    }

    /// <summary>Shortens "Ana Lopez" to "Ana L".</summary>
    private static string ProposeName(string fullName)
    {
        string[] names = fullName.Trim().Split(' ');
        // The second part must not be empty, because its first character is read. "Ana" stays
        // "Ana", and so does "Ana  Lopez" with two spaces, which splits into "Ana", "" and
        // "Lopez". An empty name gives an empty string, which keeps the current name.
        return names is [var first, { Length: > 0 } second, ..] ? $"{first} {char.ToUpperInvariant(second[0])}" : names[0];
    }
}
