using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells that the game can't go on, why, and what the player can do. It stays until the game starts anew or ends.</summary>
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

    /// <summary>The frame's cross does the one thing that can be done; where there is a choice, there is no cross.</summary>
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

    /// <summary>The steps of the start report in English, which is the key of the player's text. What the services say stays as it is.</summary>
    private static string Translate(string english) =>
        ServiceLocator.LocalizationManager.HasKey(LocalizationSheet.System, english) ? Loc.alize(LocalizationSheet.System, english) : english;

    /// <summary>The game can fail before it has any texts.</summary>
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

    /// <summary>The tools must lie above this popup, which covers all else.</summary>
    private void OnDeveloperSettingsClicked()
    {
        ServiceLocator.UI.SystemCanvas.GetOrAddComponent<SortingOverride>().Order = 1000;
        DeveloperSettingsDialog.Display();
    }

    /// <summary>Sends the last lines of the log to the game's makers.</summary>
    private void OnUploadLogsClicked()
    {
        ReportButton.IsInteractable = false;
        var logs = LogSpooler.GrabLogs();
        _log.Error($"Got {logs.Count} logs");
        Trace.ManualWrite(logs);
    }

    /// <summary>The frame's cross.</summary>
    private void Close()
    {
        if (CloseButtonGO.ActiveSelf)
        {
            TakeAction(PrimaryAction);
        }
    }

    /// <summary>A tap beside the popup does nothing: the game could not go on.</summary>
    private void OnEscapePressed() { }
}
