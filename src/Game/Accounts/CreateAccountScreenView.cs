using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The first screen of new players, where accounts are created, opened and named. It shows one panel at a time. Guests can start playing after two
/// taps.
/// </summary>
public sealed partial class CreateAccountScreenView : ScreenView
{
    private static readonly Logger _log = Logger.For<CreateAccountScreenView>();

    public SceneObject BackButton = null!;
    public ClipPlayer Logo = null!;

    /// <summary>The panels, in the order of <see cref="Container"/>.</summary>
    public List<SceneObject> Panels = [];

    /// <summary>The duration of the fade between panels, in seconds.</summary>
    public float ContainerFadeDuration = 0.25f;

    private readonly List<SceneObject> _containerBackStack = [];

    /// <summary>Prevents an action from running twice, since it can be started by the Enter key and by a button.</summary>
    private readonly OneAtATime _taps = new();

    private Args _args = new(Container.Account, CanExit: false);
    private SceneObject? _activeContainer;
    private bool _mayLeaveGame;

    public enum Container
    {
        Account,
        SignUp,
        CreateProfile,
        CreateEmail,
        Login,
        ForgotPassword,
        ChangePassword,
    }

    public override async Task Setup(object? args)
    {
        await base.Setup(args);
        _args = args as Args ?? new(Container.Account, CanExit: false);
        _containerBackStack.Clear();
        _activeContainer = null;
        _mayLeaveGame = false;
        foreach (var panel in Panels)
        {
            panel.GetOrAddComponent<CanvasGroup>().Alpha = 0;
            panel.SetActive(false);
        }

        SetError(SignInErrorText);
        SetError(SignInPassErrorText);
        ShowPartners();
        ShowLanguages();
        switch (_args.Container)
        {
            case Container.CreateProfile:
                ShowCreateProfile(canGoBack: false);
                break;
            case Container.ChangePassword:
                ShowChangePassword();
                break;
            case Container.Login when !_args.CanExit:
                // Players who don't want to sign in can go back and start as a new player.
                ShowContainer(Container.Account, animate: false);
                ShowContainer(Container.Login, animate: false);
                break;
            default:
                ShowContainer(_args.Container, animate: false);
                break;
        }
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        WaveLogo().WrapErrors();
    }

    /// <summary>Returns to the previous panel. On the first panel, leaves the screen if that is allowed.</summary>
    public override void Back()
    {
        if (AvatarPopup.ActiveSelf || ForgotPasswordEmailSentPrompt.ActiveSelf)
        {
            AvatarPopup.SetActive(false);
            ForgotPasswordEmailSentPrompt.SetActive(false);
        }
        else if (_containerBackStack.Count > 0)
        {
            var panel = _containerBackStack[^1];
            _containerBackStack.RemoveAt(_containerBackStack.Count - 1);
            ShowContainer(panel, animate: true, canGoBack: false);
        }
        else if (_args.CanExit)
        {
            base.Back();
        }
        else if (_activeContainer == Panels[(int)Container.ChangePassword])
        {
            LeaveChangePassword();
        }
    }

    private void ShowContainer(Container container, bool animate = true, bool canGoBack = true) =>
        ShowContainer(Panels[(int)container], animate, canGoBack);

    private void ShowContainer(SceneObject panel, bool animate, bool canGoBack)
    {
        if (panel == _activeContainer)
        {
            return;
        }

        if (_activeContainer is { } left)
        {
            Fade(left, false, animate).WrapErrors();
            if (canGoBack)
            {
                _containerBackStack.Add(left);
            }
        }

        _activeContainer = panel;
        Fade(panel, true, animate).WrapErrors();
        BackButton.SetActive(_containerBackStack.Count > 0 || _args.CanExit || panel == Panels[(int)Container.ChangePassword]);
    }

    /// <summary>
    /// Fades a panel in or out. It ignores input while fading in, since the second half of a double tap was meant for the previous panel. After
    /// fading out it is deactivated, so that the Tab key skips its fields.
    /// </summary>
    private async Task Fade(SceneObject panel, bool shows, bool animate)
    {
        var group = panel.GetOrAddComponent<CanvasGroup>();
        group.IsInteractable = shows && !animate;
        group.BlocksTouches = shows;
        if (shows)
        {
            panel.SetActive(true);
        }

        if (animate)
        {
            await group.FadeTo(shows ? 1 : 0, ContainerFadeDuration).Ease(Ease.OutCubic).Ended;
        }
        else
        {
            group.Alpha = shows ? 1 : 0;
        }

        if (!IsDestroyed)
        {
            group.IsInteractable = panel == _activeContainer;
            panel.SetActive(panel == _activeContainer);
        }
    }

    private void OnSignUpClicked() => ShowContainer(Container.SignUp);

    private void OnContinueAsGuestClicked() => ShowCreateProfile(canGoBack: true);

    /// <summary>Leaves the screen once the player has an account. Players who haven't played the tutorial match start it now.</summary>
    private async Task FinishedAccountCreation()
    {
        FinalizeAccountSetupCommand.Create().Enqueue().WrapErrors();
        if (GameState.Player.GetFlag("main_tutorial", 0) != 0 || !await ServiceLocator.Zomper.BeginPlayFtueMatch())
        {
            ShowScreen(MainScene.LobbyScreenViewId, immediate: true);
        }
    }

    /// <summary>Lets the player choose a name once the account has a sign-in method. The player can't go back from there.</summary>
    /// <param name="name">The suggested name. Empty to keep the current one.</param>
    private async Task NameNewAccount(string name = "")
    {
        await FinalizeAccountSetupCommand.Create().Enqueue();
        _containerBackStack.Clear();
        ShowCreateProfile(canGoBack: false, name);
    }

    /// <summary>
    /// Returns true if the player may switch to another account. A guest account can't be reached again afterwards, so guests must confirm this once.
    /// </summary>
    private async Task<bool> MayLeaveGame() => _mayLeaveGame = _mayLeaveGame
        || !GameState.Player.HasSetupAccount || ServiceLocator.UserAccountManager.ActiveAccount?.HasActiveNonDeviceCredential == true
        || await AskToLeaveGame();

    private static async Task<bool> AskToLeaveGame()
    {
        bool leaves = await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Warning,
            Loc.alize("leave_guest_header"),
            Loc.alize("leave_guest_body"),
            Loc.alize("leave_guest_confirm"),
            Loc.alize("leave_guest_cancel"));
        if (leaves)
        {
            await LeftSubscription.Warn();
        }

        return leaves;
    }

    private static Task<T> WithLoadingScreen<T>(string titleKey, Func<Task<T>> call) => LoadingScreen.During(Loc.alize(titleKey), call);

    /// <summary>Shows an error below a field, or hides it if there is no key.</summary>
    private static void SetError(Label label, string key = "") => SetErrorText(label, key.Length > 0 ? Loc.alize(key) : "");

    private static void SetErrorText(Label label, string text)
    {
        label.Text = text;
        label.SceneObject.Parent!.SetActive(text.Length > 0);
    }

    /// <summary>Returns true if the address is valid. Otherwise shows an error.</summary>
    private static bool CheckEmail(string email, Label error, string keyPrefix)
    {
        string key = email.Length == 0 ? "_email_missing" : email.IsValidEmail() ? "" : "_email_invalid";
        SetError(error, key.Length > 0 ? keyPrefix + key : "");
        return key.Length == 0;
    }

    /// <param name="Container">The panel to show first.</param>
    /// <param name="CanExit">Whether the player can leave the screen without an account.</param>
    /// <param name="Token">The token from a mailed password-reset link.</param>
    /// <param name="Hash">The hash from the same link.</param>
    public sealed record Args(Container Container, bool CanExit, string Token = "", string Hash = "");

    private async Task WaveLogo()
    {
        await WhileHere(MainLoadingScreen.Gone);
        Logo.Play("wave");
    }
}
