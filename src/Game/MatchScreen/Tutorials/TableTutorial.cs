/*
 * Leads the player through a list of steps. TryStart picks a tutorial and its first step, and Run
 * plays the steps in order, saving the next step's number after each. PlayStep shows a step and
 * waits until TryProgress reports the expected action, or until the right dice are picked.
 * IsActive, the current tag and its promise are shared by these methods: End clears them to
 * release a waiting step, and Run checks IsActive after each wait to see whether it must stop.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Runs the tutorials at the table: one in the first match, and one for the first reroll.</summary>
internal sealed class TableTutorial(MatchVisit visit) : TablePart(visit)
{
    private static readonly Logger _log = Logger.For<TableTutorial>();

    private const double CalmPoll = 0.1;

    /// <summary>A banked turn is only submitted once the tutorial has reached this step, which follows the explanation of banking.</summary>
    private const int FirstStepAfterBank = 12;

    /// <summary>
    /// The reroll tutorial only starts on exactly these faces in this order, because its steps name
    /// the dice to reroll: 2 and 3 here, and one 5 in the second version.
    /// </summary>
    private static readonly int[] _reRollDice = [5, 2, 5, 5, 5, 3];
    private static readonly int[] _reRollDiceV2 = [1, 2, 3, 4, 5, 5];

    private string _tutorialFlag = "";
    /// <summary>
    /// Counts from 1, like the saved flag and the numbers in the text keys, so the step's index in
    /// the list is one less.
    /// </summary>
    private int _tutorialStep;

    /// <summary>The action that the player must do now, or null between two steps.</summary>
    private string? _continueTutorialTag;

    private TaskCompletionSource? _continueTutorialPromise;

    public bool IsActive { get; private set; }

    public bool IsMain => IsActive && _tutorialFlag == MatchTutorials.MainFlag;

    public bool IsReRoll => IsActive && _tutorialFlag == MatchTutorials.ReRollFlag;

    /// <summary>
    /// A step may only appear when no other work or overlay occupies the table. Choosing dice for a
    /// reroll is allowed, because the reroll tutorial has steps during it.
    /// </summary>
    private bool IsCalm => Visit.Work is TableWork.None or TableWork.ChoosingReRoll
        && !Visit.Bust.IsTelling && !Table.FeedbackOverlay.IsShown && !Table.BonusRollOverlay.IsShown && !Table.SuperScoreOverlay.IsShown;

    /// <summary>
    /// Also true without a tutorial, so that normal play isn't restricted.
    /// </summary>
    public bool IsWaitingFor(string tag) => !IsActive || _continueTutorialTag == tag;

    public void TryStart()
    {
        if (IsActive)
        {
            return;
        }

        var player = GameState.Player;
        // 0 means not begun, a positive number is the step to continue with, and -1 means
        // finished, stopped or skipped.
        int noted = player.GetFlag(MatchTutorials.MainFlag, 0);
        if (noted >= 0 && Handler.IsFtueMatch)
        {
            int turnsPlayed = Handler.GameState.Turns.Count(turn => turn.PlayerId == player.Id);
            Table.TutorialContainer.SkipButton.SetActive(player.GetExperimentVariant(ExperimentNames.SkipFtue, 0) > 0);
            // The state of the table outweighs the saved step: after one finished turn and one
            // roll in the next, it continues at step 16. If the player is beyond the tutorial, the
            // result is one more than the number of steps, and Run only marks it as finished.
            Run(MatchTutorials.MainFlag, MatchTutorials.Main, MatchTutorials.FitMainStep(noted, turnsPlayed, Turn)).WrapErrors();
            return;
        }

        bool isV2 = player.GetExperimentVariant(ExperimentNames.ReRollPowerUpTutorial, 0) == 1;
        if (player.GetFlag(MatchTutorials.ReRollFlag, 0) == 0
            && Feature.IsUnlocked(KnownETs.FeatureReRollPowerUp)
            && Turn.Status == PlayerTurnStatus.TurnStarted
            && Turn.Dice.SequenceEqual(isV2 ? _reRollDiceV2 : _reRollDice))
        {
            Table.TutorialContainer.SkipButton.SetActive(false);
            Run(MatchTutorials.ReRollFlag, isV2 ? MatchTutorials.ReRollV2 : MatchTutorials.ReRoll, 1).WrapErrors();
        }
    }

    /// <summary>
    /// Clearing the tag makes a repeated action count only once. Actions that the step doesn't
    /// expect are ignored.
    /// </summary>
    public void TryProgress(string tag)
    {
        if (IsActive && tag == _continueTutorialTag)
        {
            _continueTutorialTag = null;
            _continueTutorialPromise?.TrySetResult();
        }
    }

    public async Task WaitBeforeSubmit()
    {
        // Step 12 is the silent one that waits for the player's next turn, so submitting earlier
        // would let the game go on during the explanation. The reroll tutorial doesn't wait here.
        while (IsMain && _tutorialStep < FirstStepAfterBank)
        {
            await Visit.Wait(CalmPoll);
        }
    }

    /// <summary>Removes the tutorial from the table, without saving any progress.</summary>
    public void End()
    {
        (IsActive, _continueTutorialTag) = (false, null);
        // IsActive must be false before this, because completing the promise lets Run continue,
        // and it would otherwise save the step as done.
        _continueTutorialPromise?.TrySetResult();
        if (Table.TutorialContainer.Live() is { } layer)
        {
            layer.Clear();
            layer.SkipButton.SetActive(false);
            Table.Rules.SceneObject.SetActive(true);
        }
    }

    /// <summary>Skips the tutorial. If it is the first one, its match is closed as well.</summary>
    public async Task Skip()
    {
        string flag = _tutorialFlag;
        // Saved before the table is left, so that the tutorial isn't offered again.
        await SetFlagCommand.Create(flag, -1).Enqueue();
        Stats.Count(StatsAction.ftue_skipped, (StatsProp.id, flag), (StatsProp.step, _tutorialStep));
        End();
        // The match is only conceded if the player has really left: the table must no longer show
        // this visit.
        if (await Table.HandleBackInMatch() && Handler.IsFtueMatch && Table.Visit != Visit)
        {
            await Zomper.ConcedeMatch(Visit.Match, isEarlyConcede: true, cancelled: true, timedout: false);
        }
    }

    private async Task Run(string flag, IReadOnlyList<MatchTutorialStep> steps, int step)
    {
        (IsActive, _tutorialFlag, _continueTutorialTag) = (true, flag, null);
        Table.CancelHighlightScoringDice();
        // Run resumes the turn only if it gets to its end with the tutorial still active.
        Handler.PauseTurn();
        Stats.Count(StatsAction.ftue_start, (StatsProp.id, flag));
        for (; step <= steps.Count; step++)
        {
            _tutorialStep = step;
            while (!IsCalm)
            {
                await Visit.Wait(CalmPoll);
            }

            // End may have been called during the wait.
            if (!IsActive)
            {
                return;
            }

            if (steps[step - 1].Dice is { } wanted && !Turn.HasDice(wanted))
            {
                // The texts don't match these dice, so the tutorial ends and the player continues alone.
                _log.Warn($"{flag} was stopped at step {step}, because the tray has the wrong dice: {Turn.Dice}");
                // The code after the loop saves -1, so a stopped tutorial doesn't start again.
                break;
            }

            await PlayStep(steps[step - 1], step);
            if (!IsActive)
            {
                return;
            }

            Stats.Count(StatsAction.ftue_step, (StatsProp.id, flag), (StatsProp.step, step));
            Table.TutorialContainer.Clear();
            // For the reroll tutorial, any value but 0 prevents another start, so it isn't
            // continued once its first step is done.
            await Visit.WhileHere(SetFlagCommand.Create(flag, step + 1).Enqueue());
        }

        await Visit.WhileHere(SetFlagCommand.Create(flag, -1).Enqueue());
        if (IsActive)
        {
            Stats.Count(StatsAction.ftue_complete, (StatsProp.id, flag));
            End();
            Table.ResumeTurn();
            Table.UpdateHighlightScoringDice();
        }
    }

    private async Task PlayStep(MatchTutorialStep step, int number)
    {
        // The turn that this step waits for may have begun already.
        if (step.IsSilent && Turn.Status == PlayerTurnStatus.StartTurn)
        {
            return;
        }

        // A new promise for each step, because a completed one would let the next step pass at
        // once.
        var promise = _continueTutorialPromise = new TaskCompletionSource();
        _continueTutorialTag = step.Tag;
        // The key contains the step's number, such as main_tutorial_4. Inserting a step therefore
        // shifts the texts of all later ones, as well as the fixed numbers in FitMainStep and
        // FirstStepAfterBank.
        string text = step.IsSilent ? "" : Loc.alize($"{_tutorialFlag}_{number}");
        // The bust panel has already darkened the table.
        bool isBust = Table.ZomperPanel.IsShown;
        // The fox's text covers the rules except for their edges, so hide them completely.
        Table.Rules.SceneObject.SetActive(isBust || step.IsSilent);
        Table.TutorialContainer.Say(text, isTap: step.Tag.Length == 0, isDimmed: !isBust && step.Dice is null && !step.IsSilent, isLow: isBust);
        if (isBust && step.Tag.Length == 0)
        {
            Table.TutorialContainer.Rest(Table.ZomperPanel.FreeUndoButton);
        }

        if (step.Dice is { } dice)
        {
            Table.TutorialContainer.Rest(Table.ButtonContainer);
            // A dice step ends when the selection is complete, not through the promise, so the tag
            // has to be cleared here.
            await TutorialSelectDice(dice);
            _continueTutorialTag = null;
            return;
        }

        if (GetTutorialButton(step.Button) is { } button)
        {
            Table.TutorialContainer.Raise(button);
        }

        await Visit.WhileHere(promise.Task);
    }

    private SceneObject? GetTutorialButton(string name) => name switch
    {
        nameof(GameScreenView.RollFirstButton) => Table.RollFirstButton,
        nameof(GameScreenView.RollButton) => Table.RollButton,
        nameof(GameScreenView.RollBonusButton) => Table.RollBonusButton,
        nameof(GameScreenView.SubmitButton) => Table.SubmitButton,
        nameof(GameScreenView.ReRollPowerUpButton) => Table.ReRollPowerUpButton.SceneObject,
        nameof(GameScreenView.ReRollConfirmButton) => Table.ReRollConfirmButton.SceneObject,
        nameof(ZomperPanel.FreeUndoButton) => Table.ZomperPanel.FreeUndoButton,
        _ => null,
    };

    /// <summary>Points at the required dice one after another. The player can tap them in any order.</summary>
    private async Task TutorialSelectDice(int[] wanted)
    {
        bool isReRoll = Visit.Work == TableWork.ChoosingReRoll;
        if (!isReRoll)
        {
            // Not during a reroll, where a highlighted die counts as picked and the step would end
            // at once.
            Table.HighlightScoringDice();
        }

        while (IsActive)
        {
            var dice = Table.ShownTrayDice.ToList();
            // All dice are locked first, and the loop then unlocks only the wanted ones that
            // aren't picked yet. This is repeated every frame, so it follows the player's taps.
            dice.ForEach(die => die.IsClickable = false);
            GameDice? next = null;
            foreach (int face in wanted)
            {
                if (dice.Find(die => die.DiceValue == face) is { } die)
                {
                    // Each die can only serve one wanted face. For 4, 4, 4 this finds three
                    // different dice; if one is picked already, the hand points at the first of
                    // the other two.
                    dice.Remove(die);
                    die.IsClickable = !IsPicked(die);
                    next ??= die.IsClickable ? die : null;
                }
            }

            // If the hand were below a die in the upper row, it would cover the lower row.
            bool isUpper = next is not null && Table.ShownTrayDice.Any(die => die.Transform.Position.Y < next.Transform.Position.Y - next.Transform.Height / 2);
            Table.TutorialContainer.PointAt(next?.Transform, isFromAbove: isUpper);
            // No wanted die on the tray is left to pick.
            if (next is null)
            {
                return;
            }

            await Visit.WhileHere(GameApp.Current.Waits.NextFrame());
        }

        bool IsPicked(GameDice die) => isReRoll ? die.IsHighlighted : die.IsSelected;
    }
}
