namespace Studio.Game;

/// <summary>
/// Manages the player's account. At the start of the game it opens the account that was last used on this device, or creates one. Later it handles
/// signing in, signing up and deleting. All other services use its session tokens.
/// </summary>
public sealed partial class UserAccountManager
{
    private static readonly Logger _log = Logger.For<UserAccountManager>();
    private readonly ServiceClient _client = new("Identity", []);
    private readonly IUserAccountStorageDriver _localStorageDriver = new PersistentDataPathStorageDriver();
    private readonly Lock _identityGate = new();
    private LocalUserAccountState _localAccountState = new();

    /// <summary>True if the identity has changed since it was last saved.</summary>
    private bool _isIdentityDue;
    private string _experimentState = "";
    private string _appVersion = "";
    private long _appId;
    private bool _isOver;

    /// <summary>Null until the player is identified.</summary>
    public UserAccount? ActiveAccount { get; private set; }

    public GameAccount? ActiveGameAccount { get; private set; }

    public string? UserSessionToken => ActiveAccount?.SessionToken;

    public string? GameSessionToken => ActiveGameAccount?.SessionToken;

    public void Init(string experimentState, string appVersion, long appId)
    {
        _experimentState = experimentState;
        _appVersion = appVersion;
        _appId = appId;
    }

    public Task<TReply> PostCommand<TReply>(ServiceCommand<TReply> command) where TReply : ServiceReply, new() => _client.Post(command);

    /// <summary>Makes an account the active one, also for the next start. Accounts without a session are ignored.</summary>
    public bool UpdateActiveGameAccount(UserAccount user, GameAccount gameAccount)
    {
        if (_isOver)
        {
            _log.Warn("Ignored an account, because the game has restarted since it was requested");
            return false;
        }

        if (user.SessionToken.Length == 0)
        {
            _log.Error("Tried to update using an invalid session token");
            return false;
        }

        if (ActiveGameAccount is { } before && before.GameAccountId != gameAccount.GameAccountId)
        {
            // Assigns the pending reports to the previous player.
            ReportOutboxes.Current.Seal();
        }

        ActiveAccount = user;
        ActiveGameAccount = gameAccount;
        lock (_identityGate)
        {
            _localAccountState.KnownUserAccounts[user.UserAccountId] = user;
            _localAccountState.ActiveGameAccounts[gameAccount.AppId] = gameAccount.GameAccountId;
            _localAccountState.ActiveUserAccount = user.UserAccountId;
            _isIdentityDue = true;
        }

        try
        {
            KeepIdentity();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The player can still play. Each save of the player's record tries this again.
            DiskTrouble.Report(e);
            return false;
        }
    }

    /// <summary>Saves the identity if it has changed. Each save of the player's record calls this, on another thread than the game's.</summary>
    /// <exception cref="IOException">The file can't be written.</exception>
    /// <exception cref="UnauthorizedAccessException">Access to the file is denied.</exception>
    public void KeepIdentity()
    {
        lock (_identityGate)
        {
            if (_isIdentityDue)
            {
                _localStorageDriver.SaveUserAccount(_localAccountState);
                _isIdentityDue = false;
            }
        }
    }

    /// <summary>
    /// Restarts the game because the session is no longer valid: the password was changed on another device, or the account was deleted. The next
    /// start finds out which, and tells the player.
    /// </summary>
    public void OnSessionEnded()
    {
        if (!_isOver && GameState.LoadComplete)
        {
            MainGame.Instance.Restart();
        }
    }

    /// <summary>Called when the game restarts. Late replies must not change the active account after that.</summary>
    public void TearDown() => _isOver = true;

    /// <summary>Removes the player's identity from this device. The running game isn't affected until it restarts.</summary>
    public void DangerFlushLocalIdentity()
    {
        lock (_identityGate)
        {
            _isIdentityDue = false;
            _localStorageDriver.DeleteLocalState();
        }
    }

    public static void LogLoginCompleted(ILoginConnectResult result) =>
        Stats.Count(result.Successful ? StatsAction.auth_login_succeeded : StatsAction.auth_login_failed, result.GetStatsProps());
}
