/*
 * Runs lessons step by step over a live match. TryStartTutorial picks the main or the re-roll
 * lesson, RunTutorial pauses the turn and goes through the steps, and PlayStep shows one and waits
 * for the player. Actions elsewhere in the view ask IsTutorialWaitingFor for leave and report with
 * TryProgressTutorial, which completes the promise that PlayStep awaits. The tag, the promise and
 * _isTutorialActive are shared between them; as the match can change during a step, RunTutorial
 * checks lesson and match again before it goes on.
 */
using Studio.Engine;

namespace Studio.Game;

// The first match teaches the game, and the first re-roll itself.
public sealed partial class GameScreenView
{
    private const int CalmPoll = 100;

    /// <summary>A bank is handed in when the tutorial has said what it means.</summary>
    private const int FirstStepAfterBank = 12;

    /// <summary>
    /// Compared in order with the tray, so the same faces in another order don't start the lesson.
    /// </summary>
    private static readonly int[] _reRollDice = [5, 2, 5, 5, 5, 3];
    private static readonly int[] _reRollDiceV2 = [1, 2, 3, 4, 5, 5];

    public MatchTutorialLayer TutorialContainer = null!;

    private bool _isTutorialActive;
    private string _tutorialFlag = "";
    /// <summary>
    /// Counts from 1, as do the saved flag and the text keys.
    /// </summary>
    private int _tutorialStep;

    /// <summary>What the player has to do now; null between two steps.</summary>
    private string? _continueTutorialTag;

    /// <summary>
    /// Replaced by each step that waits; EndTutorial completes it too, so that no step waits on
    /// after the end.
    /// </summary>
    private TaskCompletionSource? _continueTutorialPromise;

    private bool IsMainTutorialActive => _isTutorialActive && _tutorialFlag == MatchTutorials.MainFlag;

    private bool IsReRollTutorialActive => _isTutorialActive && _tutorialFlag == MatchTutorials.ReRollFlag;

    private bool IsCalm => !_isRolling && !_isSubmitting && !_isZomperAnimPlaying && !FeedbackOverlay.IsShown && !BonusRollOverlay.IsShown && !SuperScoreOverlay.IsShown;

    /// <summary>
    /// Lets everything through without a tutorial; between two steps the tag is null and nothing
    /// passes.
    /// </summary>
    private bool IsTutorialWaitingFor(string tag) => !_isTutorialActive || _continueTutorialTag == tag;

    private void TryStartTutorial()
    {
        if (_isTutorialActive)
        {
            return;
        }

        var player = GameState.Player;
        // 0 means not begun, a positive number is the next step, and -1 says that the lesson is
        // over.
        int noted = player.GetFlag(MatchTutorials.MainFlag, 0);
        if (noted >= 0 && _matchHandler!.IsFtueMatch)
        {
            int turnsPlayed = _matchHandler.GameState.Turns.Count(turn => turn.PlayerId == player.Id);
            TutorialContainer.SkipButton.SetActive(player.GetExperimentVariant(ExperimentNames.SkipFtue, 0) > 0);
            RunTutorial(MatchTutorials.MainFlag, MatchTutorials.Main, MatchTutorials.FitMainStep(noted, turnsPlayed, Turn)).WrapErrors();
            return;
        }

        bool isV2 = player.GetExperimentVariant(ExperimentNames.ReRollPowerUpTutorial, 0) == 1;
        // The flag has to be 0, so a re-roll lesson broken off after its first step, when the flag
        // is 2, doesn't start again.
        if (player.GetFlag(MatchTutorials.ReRollFlag, 0) == 0
            && Feature.IsUnlocked(KnownETs.FeatureReRollPowerUp)
            && Turn.Status == PlayerTurnStatus.TurnStarted
            && Turn.Dice.SequenceEqual(isV2 ? _reRollDiceV2 : _reRollDice))
        {
            TutorialContainer.SkipButton.SetActive(false);
            RunTutorial(MatchTutorials.ReRollFlag, isV2 ? MatchTutorials.ReRollV2 : MatchTutorials.ReRoll, 1).WrapErrors();
        }
    }

    private void TryProgressTutorial(string tag)
    {
        if (_isTutorialActive && tag == _continueTutorialTag)
        {
            // Cleared before the promise is completed, because the next step may run at once and
            // set its own tag, which a later clearing would wipe out.
            _continueTutorialTag = null;
            _continueTutorialPromise?.TrySetResult();
        }
    }

    private void ProgressTutorial() => TryProgressTutorial("");

    private async Task RunTutorial(string flag, IReadOnlyList<MatchTutorialStep> steps, int step)
    {
        var handler = _matchHandler!;
        (_isTutorialActive, _tutorialFlag, _continueTutorialTag) = (true, flag, null);
        CancelHighlightScoringDice();
        handler.PauseTurn();
        Stats.Count(StatsAction.ftue_start, (StatsProp.id, flag));
        for (; step <= steps.Count; step++)
        {
            _tutorialStep = step;
            await WaitUntilCalm(handler);
            if (!IsRunning())
            {
                return;
            }

            if (steps[step - 1].Dice is { } wanted && !Turn.HasDice(wanted))
            {
                // These are not the dice that the words are about: the player goes on alone.
                _log.Warn($"{flag} ends at step {step}, where {Turn.Dice} lie on the tray");
                break;
            }

            await PlayStep(steps[step - 1], step, handler);
            if (!IsRunning())
            {
                return;
            }

            Stats.Count(StatsAction.ftue_step, (StatsProp.id, flag), (StatsProp.step, step));
            TutorialContainer.Clear();
            // Saved after the step: if the player leaves during step 4, the flag is 4 and that
            // step is still to come.
            await SetFlagCommand.Create(flag, step + 1).Enqueue();
        }

        // Reached after the last step and also after the break above, so a lesson that didn't fit
        // the dice isn't offered again.
        await SetFlagCommand.Create(flag, -1).Enqueue();
        if (IsRunning())
        {
            Stats.Count(StatsAction.ftue_complete, (StatsProp.id, flag));
            EndTutorial();
            handler.ResumeTurn();
            UpdateHighlightScoringDice();
        }

        bool IsRunning() => _isTutorialActive && _matchHandler == handler;
    }

    private async Task PlayStep(MatchTutorialStep step, int number, ZomperMatchHandler handler)
    {
        // The turn that is waited for may have begun meanwhile.
        if (step.IsSilent && Turn.Status == PlayerTurnStatus.StartTurn)
        {
            return;
        }

        // Made before the tag is set and anything is shown, so that an early tap already finds its
        // promise.
        var promise = _continueTutorialPromise = new TaskCompletionSource();
        _continueTutorialTag = step.Tag;
        string text = step.IsSilent ? "" : Loc.alize($"{_tutorialFlag}_{number}");
        // The panel of a bust has darkened the table already.
        bool isBust = ZomperPanel.SceneObject.ActiveSelf;
        TutorialContainer.Say(text, isTap: step.Tag.Length == 0, isDimmed: !isBust && step.Dice is null && !step.IsSilent, isLow: isBust);
        if (step.Dice is { } dice)
        {
            await TutorialSelectDice(dice, handler);
            // A dice step ends with the picks and not with the promise. Without a tag, further
            // actions are refused until the next step.
            _continueTutorialTag = null;
            return;
        }

        if (GetTutorialButton(step.Button) is { } button)
        {
            TutorialContainer.Raise(button);
        }

        await promise.Task;
    }

    private SceneObject? GetTutorialButton(string name) => name switch
    {
        nameof(RollFirstButton) => RollFirstButton,
        nameof(RollButton) => RollButton,
        nameof(RollBonusButton) => RollBonusButton,
        nameof(SubmitButton) => SubmitButton,
        nameof(ReRollPowerUpButton) => ReRollPowerUpButton.SceneObject,
        nameof(ReRollConfirmButton) => ReRollConfirmButton.SceneObject,
        nameof(ZomperPanel.FreeUndoButton) => ZomperPanel.FreeUndoButton,
        _ => null,
    };

    /// <summary>Leads the player from die to die; only the next one can be tapped.</summary>
    private async Task TutorialSelectDice(int[] wanted, ZomperMatchHandler handler)
    {
        // In a re-roll the highlight marks the picked dice, so a hint by highlight would count as
        // a pick.
        if (!_isReRolling)
        {
            HighlightScoringDice();
        }

        while (_isTutorialActive && _matchHandler == handler)
        {
            var dice = ShownTrayDice.ToList();
            dice.ForEach(die => die.IsClickable = false);
            // Looked up anew in every frame: the first wanted die that isn't picked yet. With 5, 5
            // wanted and 5, 2, 5 on the tray, the first die is next, then the third, then none,
            // which ends the step.
            GameDice? next = null;
            foreach (int face in wanted)
            {
                if (dice.Find(die => die.DiceValue == face) is { } die)
                {
                    dice.Remove(die);
                    next ??= IsPicked(die) ? null : die;
                }
            }

            TutorialContainer.PointAt(next?.Transform);
            if (next is null)
            {
                return;
            }

            next.IsClickable = true;
            await App.Waits.NextFrame();
        }

        bool IsPicked(GameDice die) => _isReRolling ? die.IsHighlighted : die.IsSelected;
    }

    private async Task WaitUntilCalm(ZomperMatchHandler handler)
    {
        while (!IsCalm && _matchHandler == handler)
        {
            await App.Waits.Milliseconds(CalmPoll);
        }
    }

    private async Task WaitForTutorialBeforeSubmit()
    {
        // RunTutorial sets the step before it waits for calm, so this ends as soon as step 12 is
        // reached, even if the table is not calm yet.
        while (IsMainTutorialActive && _tutorialStep < FirstStepAfterBank)
        {
            await App.Waits.Milliseconds(CalmPoll);
        }
    }

    /// <summary>Takes the tutorial off the table, without a word about how far it has come.</summary>
    private void EndTutorial()
    {
        (_isTutorialActive, _continueTutorialTag) = (false, null);
        // Follows the change of state: the waiting step may go on at once and has to find the
        // lesson inactive.
        _continueTutorialPromise?.TrySetResult();
        if (TutorialContainer.Live() is { } layer)
        {
            layer.Clear();
            layer.SceneObject.SetActive(false);
        }
    }

    private async Task OnSkipTutorial()
    {
        // Copied because the field may change during the await.
        string flag = _tutorialFlag;
        await SetFlagCommand.Create(flag, -1).Enqueue();
        Stats.Count(StatsAction.ftue_skipped, (StatsProp.id, flag), (StatsProp.step, _tutorialStep));
        EndTutorial();
        await HandleBackInMatch();
    }
}
