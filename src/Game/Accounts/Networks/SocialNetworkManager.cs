/*
 * Creates the partner sign-ins in Init and answers whether a network is connected; until Init has
 * run, the sign-in properties are null.
 */
namespace Studio.Game;

/// <summary>The sign-ins with accounts of other companies.</summary>
public sealed class SocialNetworkManager
{
    public FacebookBindings? Facebook { get; private set; }

    public AppleBindings? Apple { get; private set; }

    public GoogleBindings? Google { get; private set; }

    public void Init(UserAccountManager accounts, SocialManager social, bool isSimulatorBuild)
    {
        Facebook = new(accounts, social, isSimulatorBuild);
        Apple = new(accounts);
        Google = new(accounts, social);
    }

    /// <summary>
    /// False before Init. Either being connected or being logged in is enough.
    /// </summary>
    public bool IsConnected(SocialNetwork network) => network == SocialNetwork.Facebook && Facebook is { } facebook && (facebook.IsConnected || facebook.IsLoggedIn);
}
