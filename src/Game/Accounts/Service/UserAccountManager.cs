namespace Studio.Game;

/// <summary>
/// Knows who plays. At the start it opens the account that this device used last, or makes one; later it signs in, signs up and
/// deletes. Its session tokens open all other services.
/// </summary>
public sealed partial class UserAccountManager
{
    private static readonly Logger _log = Logger.For<UserAccountManager>();
    private readonly ServiceClient _client = new("Identity", []);
    private readonly IUserAccountStorageDriver _localStorageDriver = new PersistentDataPathStorageDriver();
    private readonly Lock _identityGate = new();
    private LocalUserAccountState _localAccountState = new();

    /// <summary>The identity has changed since it was last written.</summary>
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

    /// <summary>Makes an account the one that plays, also after the next start. An account without a session changes nothing.</summary>
    public bool UpdateActiveGameAccount(UserAccount user, GameAccount gameAccount)
    {
        if (_isOver)
        {
            _log.Warn("An account came for a game that has started anew since");
            return false;
        }

        if (user.SessionToken.Length == 0)
        {
            _log.Error("Tried to update using an invalid session token");
            return false;
        }

        if (ActiveGameAccount is { } before && before.GameAccountId != gameAccount.GameAccountId)
        {
            // What the other player did is told as his.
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
            // The player can play all the same, and each save tries again.
            DiskTrouble.Report(e);
            return false;
        }
    }

    /// <summary>Writes the identity if the disk doesn't have it yet. Each save of the player's record calls this, outside of the game's thread.</summary>
    /// <exception cref="IOException">The disk refuses it.</exception>
    /// <exception cref="UnauthorizedAccessException">The disk refuses it.</exception>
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
    /// The services know the session no more, since the password was changed elsewhere or the account is gone. The next start finds out, and
    /// tells the player.
    /// </summary>
    public void OnSessionEnded()
    {
        if (!_isOver && GameState.LoadComplete)
        {
            MainGame.Instance.Restart();
        }
    }

    /// <summary>The game starts anew. A late answer must not change who plays then.</summary>
    public void TearDown() => _isOver = true;

    /// <summary>Forgets on this device who plays. The running game goes on until it restarts.</summary>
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
