using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The first screen of a new player, and where accounts are made, opened and named. It shows one panel at a time: a guest needs two
/// taps to play.
/// </summary>
public sealed partial class CreateAccountScreenView : ScreenView
{
    private static readonly Logger _log = Logger.For<CreateAccountScreenView>();

    public SceneObject BackButton = null!;
    public ClipPlayer Logo = null!;

    /// <summary>The panels, in the order of <see cref="Container"/>.</summary>
    public List<SceneObject> Panels = [];

    /// <summary>How long a panel takes to fade, in seconds.</summary>
    public float ContainerFadeDuration = 0.25f;

    private readonly List<SceneObject> _containerBackStack = [];

    /// <summary>Enter and the button of a panel start the same thing.</summary>
    private readonly OneAtATime _taps = new();

    private Args _args = new(Container.Account, CanExit: false);
    private SceneObject? _activeContainer;
    private bool _mayLeaveGame;

    /// <summary>The panels of the screen.</summary>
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
                // Whoever doesn't want to sign in begins anew.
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

    /// <summary>Leads to the panel before, and from the first one out of the screen where that is allowed.</summary>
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
    /// A panel that comes in hears nothing yet: the second half of a double tap was meant for the one before. A panel that has
    /// faded away is switched off, so that the Tab key finds none of its fields.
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

    /// <summary>The player has an account now, whichever. Who has not learnt the game plays the match that teaches it.</summary>
    private async Task FinishedAccountCreation()
    {
        FinalizeAccountSetupCommand.Create().Enqueue().WrapErrors();
        if (GameState.Player.GetFlag("main_tutorial", 0) != 0 || !await ServiceLocator.Zomper.BeginPlayFtueMatch())
        {
            ShowScreen(MainScene.LobbyScreenViewId, immediate: true);
        }
    }

    /// <summary>The account has a way in now: the player chooses a name, and can't go back.</summary>
    /// <param name="name">What the player may be called; empty to keep the name.</param>
    private async Task NameNewAccount(string name = "")
    {
        await FinalizeAccountSetupCommand.Create().Enqueue();
        _containerBackStack.Clear();
        ShowCreateProfile(canGoBack: false, name);
    }

    /// <summary>
    /// A guest's game can't be reached any more once this device plays another account: the player must want that, and says so once.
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

    /// <summary>Says what is wrong, in the line below a field; without a key the line goes.</summary>
    private static void SetError(Label label, string key = "") => SetErrorText(label, key.Length > 0 ? Loc.alize(key) : "");

    private static void SetErrorText(Label label, string text)
    {
        label.Text = text;
        label.SceneObject.Parent!.SetActive(text.Length > 0);
    }

    /// <summary>True when an address can be sent; else the player reads why not.</summary>
    private static bool CheckEmail(string email, Label error, string keyPrefix)
    {
        string key = email.Length == 0 ? "_email_missing" : email.IsValidEmail() ? "" : "_email_invalid";
        SetError(error, key.Length > 0 ? keyPrefix + key : "");
        return key.Length == 0;
    }

    /// <param name="Container">The panel to open with.</param>
    /// <param name="CanExit">Whether the player may leave without an account.</param>
    /// <param name="Token">Of a mailed link to a new password.</param>
    /// <param name="Hash">Of the same link.</param>
    public sealed record Args(Container Container, bool CanExit, string Token = "", string Hash = "");

    private async Task WaveLogo()
    {
        await WhileHere(MainLoadingScreen.Gone);
        Logo.Play("wave");
    }
}
