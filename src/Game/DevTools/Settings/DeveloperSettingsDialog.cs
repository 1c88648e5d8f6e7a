using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>All tools for testing the game, with a button for each. Not available to players.</summary>
public sealed partial class DeveloperSettingsDialog : BaseDialog<DeveloperDialogParams>
{
    private const string Source = "dev_settings";

    private static readonly Logger _log = Logger.For<DeveloperSettingsDialog>();

    public SceneObject CommonToolsGrid = null!;
    public SceneObject AllToolsGrid = null!;

    /// <summary>Tools that change the player record.</summary>
    public SceneObject RecordGrid = null!;

    /// <summary>Matches, races and events.</summary>
    public SceneObject PlayGrid = null!;

    /// <summary>Shows today's word of the word game.</summary>
    public DebugBonusWord BonusWord = null!;

    /// <summary>Dialogs that players rarely see, or that aren't in use yet.</summary>
    public SceneObject DialogGrid = null!;

    /// <summary>Word levels, and dialogs of boards that the game doesn't include.</summary>
    public SceneObject WordGrid = null!;

    /// <summary>The store, adverts and the services.</summary>
    public SceneObject ServiceGrid = null!;

    public DeveloperSettingsButton ButtonPrefab = null!;
    public TextLabel? DebugText;

    /// <summary>The colour of buttons that delete or reset something.</summary>
    public SKColor DangerousButtonColor = new(255, 0, 80);

    public SKColor DefaultButtonColor = new(0, 176, 255);

    /// <summary>Opens the settings. Callers can use the returned parameters to react when they close.</summary>
    public static DeveloperDialogParams Display() => new DeveloperDialogParams().Show<DeveloperDialogParams>();

    public DeveloperSettingsButton AddButton(SceneObject parent, string label, Func<Task> callback, SKColor? color = null)
    {
        var button = ButtonPrefab.SceneObject.Clone(parent).GetComponent<DeveloperSettingsButton>()!;
        button.SceneObject.SetActive(true);
        button.Init(label, color ?? DefaultButtonColor, callback);
        return button;
    }

    protected override void Show()
    {
        ButtonPrefab.SceneObject.SetActive(false);
        AddCommonButtons();
        AddOtherButtons();
        AddRecordButtons();
        AddPlayButtons();
        AddDialogButtons();
        AddWordButtons();
        AddServiceButtons();
        RenderDebugText().WrapErrors();
    }

    private static void PlaySound() => ServiceLocator.Sound.PlayClip("AdminAction");

    /// <summary>Changes the player record with a named action.</summary>
    private static Task<PlayerCommandResult> Act(string action, int argument = 0) => AdminCommand.DeveloperAction(action, argument).Enqueue();

    private DeveloperSettingsButton AddButton(SceneObject parent, string label, Action callback, SKColor? color = null)
    {
        return AddButton(parent, label, Run, color);

        Task Run()
        {
            callback();
            return Task.CompletedTask;
        }
    }

    /// <summary>Closes this dialog first, because regular dialogs would open below it.</summary>
    private Task Leave(Func<Task> show)
    {
        Close();
        return show();
    }

    private void Leave(Action show)
    {
        Close();
        show();
    }

    private async Task RenderDebugText()
    {
        if (DebugText is not null)
        {
            DebugText.Text = await WhileOpen(DeveloperReport.Write());
        }
    }
}
