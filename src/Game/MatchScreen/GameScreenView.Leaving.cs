using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

// The ways out of a match, and what opens above it.
public sealed partial class GameScreenView
{
    private const float GoalHelpSeconds = 5;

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
            OnBackClicked();
        }

        return true;
    }

    /// <summary>A match can be left once its opening has passed: who taps back in haste would soon have many that never began.</summary>
    private void OnBackClicked()
    {
        if (!ServiceLocator.UXScripts.IsScriptActive && !_isTutorialActive && !IsBusy && !MatchIntroSequence.IsShowing)
        {
            HandleBackInMatch().WrapErrors();
        }
    }

    /// <summary>Back to the lobby, where the match stays open; in one variant of the lobby whoever leaves gives up.</summary>
    private async Task HandleBackInMatch()
    {
        if (_isTutorialActive || _matchHandler is not { } handler)
        {
            return;
        }

        if (GameState.Player.GetExperimentVariant(ExperimentNames.MainLobbyRedesign, 0) > 0 && handler.GameMatch.IsClassicMatch && !handler.IsMatchComplete)
        {
            if (!await ConfirmDialog.DisplayAsync(
                ConfirmDisposition.Neutral,
                Loc.alize("match_back_concede_title"),
                Loc.alize("match_back_concede_body"),
                Loc.alize("match_back_concede_btn"),
                Loc.alize("match_back_concede_cancel")) || _matchHandler != handler)
            {
                return;
            }

            await Zomper.ConcedeMatch(handler.GameMatch, isEarlyConcede: false, cancelled: false, timedout: false);
        }

        Back();
    }

    private void OnGoalHelpClicked()
    {
        if (GoalHelpTooltip.SceneObject.ActiveSelf)
        {
            return;
        }

        string goal = _matchHandler!.MatchTuning.ScoreWinGoal.ToString("N0", CultureInfo.CurrentCulture);
        GoalHelpLabel.Text = Loc.alize("match_goal_help", "goal", goal);
        GoalHelpTooltip.SceneObject.SetActive(true);
        GoalHelpTooltip.Alpha = 0;
        new Sequence()
            .Append(GoalHelpTooltip.FadeTo(1, 0.3f).Ease(Ease.OutCubic))
            .Wait(GoalHelpSeconds)
            .Append(GoalHelpTooltip.FadeTo(0, 0.5f).Ease(Ease.InCubic))
            .Append(() => GoalHelpTooltip.SceneObject.SetActive(false));
    }

    private void OpenShop() => OpenDialog(ShopDialog.Display(ShoppingContext.Coins, "match")).WrapErrors();

    private void OpenSettings() => OpenDialog(SettingsOverlay.Show()).WrapErrors();

    /// <summary>The turn's clock stands still until a dialog is closed.</summary>
    private async Task OpenDialog(Task dialog)
    {
        _matchHandler?.PauseTurn();
        await dialog;
        if (!_isTutorialActive)
        {
            _matchHandler?.ResumeTurn();
        }
    }
}
