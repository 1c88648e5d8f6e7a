using Studio.Engine;

namespace Studio.Game;

// The ways out of a match, and what opens above it.
public sealed partial class GameScreenView
{
    private const float GoalHelpSeconds = 5;

    /// <summary>How many dialogs hold the turn's clock.</summary>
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
                // There is no way back from the first match: the key asks whether to quit.
                return false;
            }

            OnBackClicked();
        }

        return true;
    }

    /// <summary>A match can be left once its opening has passed: who taps back in haste would soon have many that never began.</summary>
    private void OnBackClicked()
    {
        if (!ServiceLocator.UXScripts.IsScriptActive && !IsBusy && !MatchIntroSequence.IsShowing)
        {
            HandleBackInMatch().WrapErrors();
        }
    }

    /// <summary>Back to where the player came from. What that costs depends on the kind of match.</summary>
    /// <returns>False when the player stays.</returns>
    internal async Task<bool> HandleBackInMatch()
    {
        if (Visit is not { Tutorial.IsActive: false } visit
            || (!visit.Handler.IsMatchComplete && !await visit.WhileHere(visit.Kind.ConfirmLeaving(visit.Match))))
        {
            return false;
        }

        // Who leaves before he has seen the end finds it counted wherever he comes to.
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

    /// <summary>The turn's clock stands still until a dialog is closed.</summary>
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

    /// <summary>Lets the turn's clock go on, unless something else still holds it: the game is in the background, or an advert, a dialog or a lesson covers the table.</summary>
    internal void ResumeTurn()
    {
        if (Visit is { Tutorial.IsActive: false } visit && _openDialogs == 0 && !App.IsPaused && !AdvertBreak.Current.IsOn)
        {
            visit.Handler.ResumeTurn();
        }
    }
}
