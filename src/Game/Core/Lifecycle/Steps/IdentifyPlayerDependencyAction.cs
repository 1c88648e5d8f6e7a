/*
 * Goes from an account to a playable record in stages: Identify gets the account, OpenStorage
 * opens its storage, LoadPlayer reads the record, and SetUp starts the managers. A stage that
 * can't go on has already called OnFailed or opened the account dialog, and returns null or false
 * so that Execute simply stops. IsGivenUp is checked after each of the three awaited stages, so
 * that an abandoned step goes no further. OnComplete is called only after SetUp has returned.
 */
namespace Studio.Game;

/// <summary>Identifies the player, loads their record, and creates the managers that need it.</summary>
public sealed partial class IdentifyPlayerDependencyAction : BaseDependencyAction
{
    private static readonly Logger _log = Logger.For<IdentifyPlayerDependencyAction>();

    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
    [
        typeof(EngineInitDependencyAction),
        typeof(BootstrapDependencyAction),
        typeof(FirebaseInitDependencyAction),
        typeof(RemoteConfigurationInitDependencyAction),
        typeof(EntityTemplateInitDependencyAction),
        typeof(ServiceDiscoveryDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_identify_player");

    public override async Task Execute()
    {
        _log.Info("Beginning identify player action");
        var environment = Environment.Current;
        string version = environment.AppVersion.ToVersionString();
        var accounts = ServiceLocator.UserAccountManager;
        // RemoteConfigurationInitDependencyAction completes without waiting for its load, so the
        // state passed here may date from before the new settings arrived.
        accounts.Init(ServiceLocator.RemoteConfiguration.ConfigurationState(), version, GameConstants.AppId);
        if (await Identify(accounts) is not { } identity || IsGivenUp)
        {
            return;
        }

        GameState.UserAccount = identity.ActiveAccount;
        GameState.GameAccount = identity.ActiveGameAccount;
        // An install is counted in two places: in Stats as soon as the account is known, and in
        // Analytics only after the record has loaded and the tokens are set.
        bool isNew = identity.ResultCode == IdentifyUserResultCode.NewInstall;
        if (isNew)
        {
            Stats.Count(StatsAction.install);
        }

        Trace.Log("Identified User");
        long id = identity.ActiveGameAccount!.GameAccountId;
        _log.Info($"User Account: {identity.ActiveAccount?.UserAccountId}, Game Account: {id}");
        ServiceLocator.Analytics.SetUserId(id);
        // The conditions run from left to right, because the record can be read only from open
        // storage.
        if (await OpenStorage(accounts, version) && !IsGivenUp && await LoadPlayer(id, version) is { } player && !IsGivenUp)
        {
            ServiceLocator.Analytics.SetTokens(accounts.UserSessionToken, accounts.GameSessionToken);
            if (isNew)
            {
                ServiceLocator.Analytics.LogInstall();
            }

            SetUp(player, accounts, version);
            OnComplete();
        }
    }

    /// <summary>Returns null if the step has failed, or if the player is being told that the account was deleted or signed out.</summary>
    private async Task<IdentifyUserResult?> Identify(UserAccountManager accounts)
    {
        var result = await accounts.Identify(Environment.Current.AppId, autoCreateAnonAccount: true);
        if (result.ErrorCode is UserAccountErrorCodes.AccountDeleted or UserAccountErrorCodes.AccountLocked)
        {
            // Not awaited: the step neither completes nor fails while the dialog is open, and the
            // restart that may follow begins the loading again.
            TellAccountLost(accounts, canSignIn: result.ErrorCode == UserAccountErrorCodes.AccountLocked).WrapErrors();
            return null;
        }

        if (result.ErrorCode == UserAccountErrorCodes.TooManyAccounts)
        {
            OnFailed(
                Loc.alize(LocalizationSheet.System, "too_many_accounts_header"), Loc.alize(LocalizationSheet.System, "too_many_accounts_body"),
                "Too many accounts were created from this address", PanicSolution.Restart);
            return null;
        }

        // Catches the error codes that have no case of their own above; 0 means no error.
        if (result.ErrorCode != 0)
        {
            OnFailed($"An error occurred connecting you to your account, please try again soon. Error code {result.ErrorCode}", PanicSolution.Restart);
            return null;
        }

        // Applied before the result code is checked, so the overrides count even if the login then
        // fails.
        LoadPlayerOverrides(result.PlayerOverrides);
        if (result.ResultCode is IdentifyUserResultCode.NewInstall or IdentifyUserResultCode.ActiveAccount)
        {
            return result;
        }

        // Reached without an error code, but with a result that is neither a new install nor an
        // active account.
        OnFailed(
            result.ResultCode == IdentifyUserResultCode.ErrorOccurred ? $"Failed to identify user {result.ErrorCode}" : "Failed to make it through login flow",
            PanicSolution.Restart);
        return null;
    }

    /// <summary>
    /// Tells the player that the account was deleted or signed out, then restarts the game with a new player. Players who were signed out because of
    /// a new password can sign in again after that.
    /// </summary>
    private static async Task TellAccountLost(UserAccountManager accounts, bool canSignIn)
    {
        // If the dialog returns false, the local identity stays and the game isn't restarted.
        if (!await AccountDeletedDialog.Display(canSignIn ? "account_signed_out" : "account_deleted"))
        {
            return;
        }

        // The lost identity must be gone before the restart, or Identify would meet the same
        // account again. Without it, autoCreateAnonAccount lets Identify create a new one.
        // GoToSignIn also has to be set before the restart.
        accounts.DangerFlushLocalIdentity();
        GameState.GoToSignIn = canSignIn;
        MainGame.Instance.Restart();
    }

    /// <summary>Applies settings that the services send for a single player, to help find a problem.</summary>
    private static void LoadPlayerOverrides(string? overrides)
    {
        if (string.IsNullOrEmpty(overrides))
        {
            return;
        }

        var environment = Environment.Current;
        // Stored before parsing, so the raw text is kept even if ReadObject returns null.
        environment.RawOverrides = overrides;
        if (Json.ReadObject(overrides) is { } values)
        {
            // Only a JSON true turns a setting on; a missing key or any other value turns it off.
            // For example, {"UnsampleLogs": true} turns UnsampleLogs on and LogToTraceService off.
            environment.UnsampleLogs = values.GetValueOrDefault("UnsampleLogs") is true;
            environment.LogToTraceService = values.GetValueOrDefault("LogsToTrace") is true;
        }
    }

    /// <summary>
    /// Returns true once the storage session and the save state manager are both ready. Otherwise
    /// Fail has already ended the step.
    /// </summary>
    private async Task<bool> OpenStorage(UserAccountManager accounts, string version)
    {
        var environment = Environment.Current;
        var storage = ServiceLocator.StorageManager;
        var game = MainGame.Instance;
        // The handler is attached before Init, so that an invalidation during it is heard. The
        // second action detaches it, so that handlers don't pile up over restarts.
        GameApp.Current.UntilRestart(
            () => storage.OnStorageSessionInvalidated += game.OnStorageSessionInvalidated,
            () => storage.OnStorageSessionInvalidated -= game.OnStorageSessionInvalidated);
        if (!await storage.Init(environment.AppId, accounts.GameSessionToken, accounts.UserSessionToken, version, environment.DeviceId, useStorageSession: true))
        {
            return Fail("Failed to initialize storage successfully");
        }

        // Fail returns false, so this expression both reports the failure and gives the result.
        return await storage.InitializeSaveStateManager(ServiceLocator.Time, environment.SaveStateBlobNames)
            || Fail("Failed to initialize saved state manager successfully");
    }

    /// <summary>
    /// Returns null after failing the step. It needs the SaveStateManager, so OpenStorage must have
    /// succeeded first.
    /// </summary>
    private async Task<Player?> LoadPlayer(long id, string version)
    {
        KeepMoving();
        var result = await ServiceLocator.SimulationManager.Init(id, version, ServiceLocator.StorageManager.SaveStateManager!);
        if (result.Successful)
        {
            return result.PlayerState;
        }

        // An app that is too old gets the same texts as in ServiceDiscoveryDependencyAction and is
        // sent to update; other failures lead to a restart.
        if (result.UpgradeRequired)
        {
            const string Message = ServiceDiscoveryDependencyAction.NewVersionBodyKey;
            OnFailed(ServiceDiscoveryDependencyAction.NewVersionHeaderKey, Message, Message, PanicSolution.Update);
        }
        else
        {
            Fail("Failed to initialize game sim properly");
        }

        return null;
    }

    /// <summary>
    /// Returns false in every case, so that OpenStorage can fail the step and return in one
    /// expression.
    /// </summary>
    private bool Fail(string message)
    {
        _log.Error(message);
        OnFailed(message, PanicSolution.Restart);
        return false;
    }
}
