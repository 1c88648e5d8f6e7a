using Studio.Engine;

namespace Studio.Game;

// Leaving the match, and opening dialogs above it.
public sealed partial class GameScreenView
{
    private const float GoalHelpSeconds = 5;

    /// <summary>Number of open dialogs that pause the turn's timer.</summary>
    private int _openDialogs;

    public GameSettingsOverlay SettingsOverlay = null!;
    public CanvasGroup GoalHelpTooltip = null!;
    public TextLabel GoalHelpLabel = null!;

    public override bool OnEscapePressed()
    {
        if (SettingsOverlay.SceneObject.ActiveSelf)
        {
            SettingsOverlay.Close();
        }
        else if (!SequencesTakeEscape())
        {
            if (Visit?.Handler is { IsFtueMatch: true, IsMatchComplete: false })
            {
                // The first match can't be left, so the back key asks whether to quit the game.
                return false;
            }

            OnBackClicked();
        }

        return true;
    }

    /// <summary>
    /// A match can only be left after its intro. Otherwise, players who quickly tap the back button would soon have many matches that never began.
    /// </summary>
    private void OnBackClicked()
    {
        if (!ServiceLocator.UXScripts.IsScriptActive && !IsBusy && !MatchIntroSequence.IsShowing)
        {
            HandleBackInMatch().WrapErrors();
        }
    }

    /// <summary>Returns to the previous screen. The kind of match determines what leaving costs.</summary>
    /// <returns>False if the player decides to stay.</returns>
    internal async Task<bool> HandleBackInMatch()
    {
        if (Visit is not { Tutorial.IsActive: false } visit
            || (!visit.Handler.IsMatchComplete && !await visit.WhileHere(visit.Kind.ConfirmLeaving(visit.Match))))
        {
            return false;
        }

        // If the player leaves before seeing the end of the match, the match is already counted on the next screen.
        await ServiceLocator.Zomper.CountFinishedMatches();
        Back();
        return true;
    }

    private void OnGoalHelpClicked()
    {
        if (GoalHelpTooltip.SceneObject.ActiveSelf)
        {
            return;
        }

        GoalHelpLabel.Text = Visit!.Kind.GetHelp(Visit.Match);
        GoalHelpTooltip.SceneObject.SetActive(true);
        GoalHelpTooltip.Alpha = 0;
        new Sequence()
            .Append(GoalHelpTooltip.FadeTo(1, 0.3f).Ease(Ease.OutCubic))
            .Wait(GoalHelpSeconds)
            .Append(GoalHelpTooltip.FadeTo(0, 0.5f).Ease(Ease.InCubic))
            .Append(() => GoalHelpTooltip.SceneObject.SetActive(false));
    }

    internal void OpenShop() => OpenDialog(ShopDialog.Display(ShoppingContext.Coins, "match")).WrapErrors();

    private void OpenSettings() => OpenDialog(SettingsOverlay.Show()).WrapErrors();

    /// <summary>Pauses the turn's timer until a dialog is closed.</summary>
    private async Task OpenDialog(Task dialog)
    {
        _openDialogs++;
        Visit?.Handler.PauseTurn();
        try
        {
            await dialog;
        }
        finally
        {
            _openDialogs--;
        }

        ResumeTurn();
    }

    /// <summary>
    /// Resumes the turn's timer, unless something else still pauses it: the game is in the background, or an advert, a dialog or a tutorial covers
    /// the table.
    /// </summary>
    internal void ResumeTurn()
    {
        if (Visit is { Tutorial.IsActive: false } visit && _openDialogs == 0 && !App.IsPaused && !AdvertBreak.Current.IsOn)
        {
            visit.Handler.ResumeTurn();
        }
    }
}
