namespace Studio.Game;

/// <summary>The scene in which the game is played: it holds all screens, and chooses the first one.</summary>
public sealed partial class MainScene : BaseScene
{
    private static readonly Logger _log = Logger.For<MainScene>();

    /// <summary>What players open soon; made ready beside the running game, it opens without a hitch.</summary>
    private static readonly string[] OpenedFirst =
    [
        "UI/MatchScreen/GameScreenView", "UI/Lobby/LobbyScreenView", "UI/SceneElements/LoadingScreen",
        "UI/Dialogs/ConfirmDialog", "UI/Dialogs/AlertDialog", "UI/Lobby/Settings/SettingsDialog",
    ];

    private const string AccountSkippedFlag = "account_create_skipped";

    /// <summary>The game still has to be learnt: it has ended before the first match, or the player was let in without an account.</summary>
    public static bool IsLessonDue => GameState.Player is { ResolvedMatches.Count: 0, LocalMatches.Count: 0 } player
        && (player.HasSetupAccount || player.GetFlag(AccountSkippedFlag, 0) != 0)
        && player.GetFlag(MatchTutorials.MainFlag, 0) == 0 && player.GetCounterValue(Player.Counter_MatchesStarted) == 0;

    /// <summary>Ends with true when the first screen is chosen.</summary>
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

    /// <summary>Makes ready what comes next, once the first screen no longer needs all of the machine.</summary>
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

    /// <summary>The screen may use the back key; else it asks whether to quit.</summary>
    public override void OnEscapePressed()
    {
        if (GetActiveScreenView()?.OnEscapePressed() != true)
        {
            base.OnEscapePressed();
        }
    }

    /// <summary>Lets the player choose a new password, with what the mailed link holds, after a question: anybody can send such a link.</summary>
    public static void ShowPasswordReset(string token, string hash) => ConfirmPasswordReset(token, hash).WrapErrors();

    /// <summary>Shows where a new password is chosen.</summary>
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

    /// <summary>Whether the player has to set up an account first. Some are let in without one, for good.</summary>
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

    /// <summary>A match or an account that can't be shown still leaves the way home.</summary>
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
    /// A match that still runs, or whose end the player has not seen: in one variant of the lobby any, else only the first one, which
    /// teaches the game and stands in no list. Whoever has played on without it is left alone.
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

    /// <summary>Screens that are not built yet are passed over.</summary>
    private bool CanShow(string id)
    {
        bool isThere = GetSubScreenViewInfo(id) is not null;
        if (!isThere)
        {
            _log.Info($"The screen {id} is not built yet");
        }

        return isThere;
    }
}
