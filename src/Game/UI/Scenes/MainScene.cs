namespace Studio.Game;

/// <summary>The main scene of the game. It contains all screens, and selects the first one.</summary>
public sealed partial class MainScene : BaseScene
{
    private static readonly Logger _log = Logger.For<MainScene>();

    /// <summary>Layouts that players open soon. They are preloaded in the background, so that they open without a delay.</summary>
    private static readonly string[] OpenedFirst =
    [
        "UI/MatchScreen/GameScreenView", "UI/Lobby/LobbyScreenView", "UI/SceneElements/LoadingScreen",
        "UI/Dialogs/ConfirmDialog", "UI/Dialogs/AlertDialog", "UI/Lobby/Settings/SettingsDialog",
    ];

    private const string AccountSkippedFlag = "account_create_skipped";

    /// <summary>True if the player still has to learn the game: they quit before their first match, or skipped the account setup.</summary>
    public static bool IsLessonDue => GameState.Player is { ResolvedMatches.Count: 0, LocalMatches.Count: 0 } player
        && (player.HasSetupAccount || player.GetFlag(AccountSkippedFlag, 0) != 0)
        && player.GetFlag(MatchTutorials.MainFlag, 0) == 0 && player.GetCounterValue(Player.Counter_MatchesStarted) == 0;

    /// <summary>Completes with true when the first screen has been selected.</summary>
    public override async Task<bool> Setup(BaseSceneArguments? arguments)
    {
        await base.Setup(arguments);
        if (await NeedsAccount())
        {
            ShowAccountScreen(FirstAccountPanel(), "", "");
        }
        else if (IsLessonDue && GameState.Player.HasSetupAccount)
        {
            Resume(ServiceLocator.Zomper.BeginPlayFtueMatch()).WrapErrors();
        }
        else if (FindMatchToResume() is { } match)
        {
            Resume(ServiceLocator.Zomper.BeginPlayMatch(match.UniqueId, "resume")).WrapErrors();
        }
        else
        {
            ShowScreen(LobbyScreenViewId, immediate: true);
        }

        return true;
    }

    public override Task<bool> OnDisplayed()
    {
        Subscribe();
        if (GameState.GoToResetPassword)
        {
            GameState.GoToResetPassword = false;
            ShowPasswordReset(GameState.ResetPasswordToken, GameState.ResetPasswordHash);
        }

        if (!App.Host.IsHeadless)
        {
            PrepareMore().WrapErrors();
        }

        return Task.FromResult(true);
    }

    /// <summary>Preloads the next layouts, once the loading screen has disappeared.</summary>
    private async Task PrepareMore()
    {
        await MainLoadingScreen.Gone;
        App.Audio.Prepare();
        await App.WarmUp([.. OpenedFirst, .. Feature.IsUnlocked(KnownETs.FeatureDecoration) ? DecorationWorlds.FindLayouts() : []]);
    }

    public override Task<bool> CleanUp()
    {
        Unsubscribe();
        return Task.FromResult(true);
    }

    /// <summary>Passes the back key to the screen. If the screen doesn't handle it, asks whether to quit.</summary>
    public override void OnEscapePressed()
    {
        if (GetActiveScreenView()?.OnEscapePressed() != true)
        {
            base.OnEscapePressed();
        }
    }

    /// <summary>
    /// Lets the player choose a new password with the data from a mailed link. Asks for confirmation first, because anybody could have sent the link.
    /// </summary>
    public static void ShowPasswordReset(string token, string hash) => ConfirmPasswordReset(token, hash).WrapErrors();

    /// <summary>Shows the screen for choosing a new password.</summary>
    public static void OpenPasswordReset(string token, string hash)
    {
        if (ServiceLocator.UI.ActiveScene is MainScene { IsDestroyed: false } scene)
        {
            scene.ShowAccountScreen(CreateAccountScreenView.Container.ChangePassword, token, hash);
        }
    }

    private static async Task ConfirmPasswordReset(string token, string hash)
    {
        if (await PasswordLink.Confirm(token, hash))
        {
            OpenPasswordReset(token, hash);
        }
    }

    public void Subscribe()
    {
        Unsubscribe();
        AchievementScoredModelEvent.Subscribe(GameState.Player, OnAchievementScored);
    }

    public void Unsubscribe() => AchievementScoredModelEvent.Unsubscribe(GameState.Player, OnAchievementScored);

    private static void OnAchievementScored(ModelEvent evt)
    {
        if (ServiceLocator.UI.ActiveScreen is GameScreenView && AchievementsNotificationDialog.ShouldDisplay())
        {
            AchievementsNotificationDialog.Display().WrapErrors();
        }
    }

    private void ShowAccountScreen(CreateAccountScreenView.Container container, string token, string hash) =>
        ShowScreen(CreateAccountViewId, new CreateAccountScreenView.Args(container, CanExit: false, token, hash), immediate: true);

    /// <summary>Returns true if the player must set up an account first. In one experiment, players can skip this permanently.</summary>
    private async Task<bool> NeedsAccount()
    {
        var player = GameState.Player;
        if (player.HasSetupAccount || player.GetFlag(AccountSkippedFlag, 0) != 0)
        {
            return false;
        }

        if (player.GetExperimentVariant(ExperimentNames.SkipAccountCreate, 0) > 0)
        {
            await SetFlagCommand.Create(AccountSkippedFlag, 1).Enqueue();
            return false;
        }

        return true;
    }

    private static CreateAccountScreenView.Container FirstAccountPanel()
    {
        if (GameState.GoToSignIn)
        {
            GameState.GoToSignIn = false;
            return CreateAccountScreenView.Container.Login;
        }

        var account = ServiceLocator.UserAccountManager.ActiveAccount;
        if (account?.GetFirstCredential(UserAccountCredentialType.FacebookCredentials) is not null)
        {
            SetFlagCommand.Create("facebook_off", 1).Enqueue().WrapErrors();
        }

        return account?.GetFirstCredential(UserAccountCredentialType.EmailCredentials) is null
            ? CreateAccountScreenView.Container.Account
            : CreateAccountScreenView.Container.CreateProfile;
    }

    /// <summary>If a match or the account screen fails, shows the lobby.</summary>
    protected override Task ShowInstead(ScreenView failed) => failed.Id == LobbyScreenViewId
        ? base.ShowInstead(failed)
        : BeginShowScreenAsync(LobbyScreenViewId, null, immediate: true, back: false, TransitionType.Swipe);

    private async Task Resume(Task<bool> match)
    {
        if (!await match && GetActiveScreenView() is null)
        {
            ShowScreen(LobbyScreenViewId, immediate: true);
        }
    }

    /// <summary>
    /// Returns a match that is in progress, or whose result the player hasn't seen. In one lobby variant this can be any match; otherwise only the
    /// practice match, which isn't listed in the lobby. It is skipped if the player has finished other matches since.
    /// </summary>
    private Match? FindMatchToResume()
    {
        var player = GameState.Player;
        if (player.LocalMatches.Values.FirstOrDefault(match => match.LocalMatchType == LocalMatchType.Practice) is { } first
            && !player.HasSeenEnd(first.UniqueId) && player.ResolvedMatches.All(id => id == first.UniqueId))
        {
            return first.ToMatch();
        }

        return player.GetExperimentVariant(ExperimentNames.MainLobbyRedesign, 0) <= 0 || !CanShow(GameScreenViewId)
            ? null
            : ServiceLocator.Social.Matches.AllMatches.Values.FirstOrDefault(match => match.IsClassicMatch
                && (match.Status == Match.MatchStatus_InProgress
                    || (match is { Status: Match.MatchStatus_Complete, WasCancelled: false } && !player.HasSeenEnd(match.UniqueId))));
    }

    /// <summary>Returns false if the scene has no such screen.</summary>
    private bool CanShow(string id)
    {
        bool isThere = GetSubScreenViewInfo(id) is not null;
        if (!isThere)
        {
            _log.Info($"There is no screen {id}");
        }

        return isThere;
    }
}
