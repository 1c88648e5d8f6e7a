using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells the player why the game can't continue, and what they can do. It stays open until the game restarts or quits.</summary>
public sealed class PanicPopup : Component
{
    private static readonly Logger _log = Logger.For<PanicPopup>();

    public Label BodyText = null!;
    public Label ButtonText = null!;
    public Label SecondaryButtonText = null!;
    public SceneObject ButtonGO = null!;
    public SceneObject SecondaryButtonGO = null!;
    public Button ReportButton = null!;
    public SceneObject DeveloperSettingsButton = null!;

    public PanicAction PrimaryAction { get; private set; } = PanicAction.None;

    public PanicAction SecondaryAction { get; private set; } = PanicAction.None;

    /// <summary>The frame's close button. It performs the only available action, and is hidden if there are two.</summary>
    public SceneObject CloseButtonGO => field ??= SceneObject.Find("CloseButton")!;

    public Label HeaderText => field ??= SceneObject.Find("HeaderText")!.GetComponent<Label>()!;

    public void Show(string resFailureHeader, string resFailureBody, string resFailureMessage, PanicSolution resFailurePanicSolution)
    {
        HeaderText.Text = Translate(resFailureHeader);
        BodyText.Text = Translate(resFailureMessage);
        PrimaryAction = resFailurePanicSolution == PanicSolution.Update ? PanicAction.GoToStore : PanicAction.Restart;
        bool canErase = resFailurePanicSolution == PanicSolution.Restart && !GameConstants.IsReleaseBuild;
        SecondaryAction = canErase ? PanicAction.DeleteUserBlob : PanicAction.None;
        SetButtonState(ButtonGO, ButtonText, PrimaryAction);
        SetButtonState(SecondaryButtonGO, SecondaryButtonText, SecondaryAction);
        CloseButtonGO.SetActive(SecondaryAction == PanicAction.None);
        DeveloperSettingsButton.SetActive(!GameConstants.IsReleaseBuild);
    }

    private static void SetButtonState(SceneObject button, Label label, PanicAction action)
    {
        button.SetActive(action > PanicAction.None);
        label.Text = action switch
        {
            PanicAction.Restart => TextOf("panic_restart", "Try again"),
            PanicAction.GoToStore => TextOf("panic_go_to_store", "Update"),
            PanicAction.DeleteUserBlob => TextOf("delete_user_blob", "Erase save"),
            _ => "",
        };
    }

    /// <summary>
    /// Load steps report errors in English, and that text is also the key of its translation. Messages from the services are shown unchanged.
    /// </summary>
    private static string Translate(string english) =>
        ServiceLocator.LocalizationManager.HasKey(LocalizationSheet.System, english) ? Loc.alize(LocalizationSheet.System, english) : english;

    /// <summary>Falls back to English, because the game can fail before its texts are loaded.</summary>
    private static string TextOf(string key, string english) =>
        ServiceLocator.LocalizationManager.Localize(LocalizationSheet.System, key, fallback: english);

    private static void TakeAction(PanicAction action)
    {
        switch (action)
        {
            case PanicAction.Restart:
                MainGame.Instance.Restart();
                break;
            case PanicAction.GoToStore:
                MainGame.Instance.GoToStore();
                break;
            case PanicAction.DeleteUserBlob:
                ServiceLocator.UserAccountManager.DangerFlushLocalIdentity();
                GameApp.Current.Engine!.Quit();
                break;
            default:
                _log.Error($"Unhandled Panic Action Taken: {action}");
                break;
        }
    }

    private void OnActionClicked() => TakeAction(PrimaryAction);

    private void OnSecondaryActionClicked() => TakeAction(SecondaryAction);

    /// <summary>Moves the developer tools above this popup, which covers everything else.</summary>
    private void OnDeveloperSettingsClicked()
    {
        ServiceLocator.UI.SystemCanvas.GetOrAddComponent<SortingOverride>().Order = 1000;
        DeveloperSettingsDialog.Display();
    }

    /// <summary>Uploads the latest log lines to the developers.</summary>
    private void OnUploadLogsClicked()
    {
        ReportButton.IsInteractable = false;
        var logs = LogSpooler.GrabLogs();
        _log.Error($"Got {logs.Count} logs");
        Trace.ManualWrite(logs);
    }

    /// <summary>Called by the frame's close button.</summary>
    private void Close()
    {
        if (CloseButtonGO.ActiveSelf)
        {
            TakeAction(PrimaryAction);
        }
    }

    /// <summary>Ignores taps beside the popup, because the game can't continue.</summary>
    private void OnEscapePressed() { }
}
