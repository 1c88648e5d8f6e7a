/*
 * Walks through a script's states and their actions with two indices, passing over those that
 * CheckSkip accepts. StepState picks a state, StepAction picks an action and StartAction begins
 * it; when its criterion reports to CriteriaAchieved, AdvanceScript cleans up and steps on, until
 * no state is left and the script completes. An action without a criterion is advanced right after
 * it begins. Update meanwhile looks for missing elements and can postpone the script. Completion,
 * postponement and destruction from outside all set _isCompleted, which must be checked again
 * after an await.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Runs a tutorial script, one step and action after the other. Each action lasts until its event is raised. The driver doesn't belong to a screen,
/// so that a script can lead from one screen to another.
/// </summary>
public sealed partial class UXScriptDriver : Component
{
    private static readonly Logger _log = Logger.For<UXScriptDriver>();

    private EntityTemplate _script = null!;
    private UxScriptComponent _configuration = null!;
    private UXScriptState? _currentState;
    private UXScriptAction? _currentAction;
    private IUXScriptAction? _currentBehaviour;
    /// <summary>
    /// Null while no event is awaited: during an action's delay, during a celebration and between
    /// actions.
    /// </summary>
    private IAdvancementCriteria? _currentCriterion;
    private int _stateIndex;
    private int _actionIndex;
    private bool _isCompleted;

    public string ScriptName => ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(_script);

    /// <summary>Creates a driver and starts the script immediately.</summary>
    public static UXScriptDriver Create(EntityTemplate et)
    {
        var driver = new SceneObject("ActiveTutorial").AddComponent<UXScriptDriver>();
        driver.Init(et);
        return driver;
    }

    public void Init(EntityTemplate script)
    {
        _script = script;
        _configuration = script.Components.Uxscript;
        _log.Debug($"Starting FTUE script {ScriptName}");
        if (_configuration.SuspendPersistence)
        {
            // Registered with AtEnd, so the hold is released whether the script completes, is
            // postponed or is destroyed.
            AtEnd(ServiceLocator.SimulationManager.HoldSaves()!.Dispose);
        }

        StepState();
    }

    /// <summary>Called when the event that ends the current action has been raised.</summary>
    public async Task CriteriaAchieved(IAdvancementCriteria criterion)
    {
        // Remembered because the script can end or move on during the celebration; the comparison
        // below then prevents a second advance.
        var action = _currentAction;
        _currentCriterion = null;
        if (_currentBehaviour is UXScriptActionTutorialOverlay { CelebrateTilunaOnComplete: true } overlay)
        {
            await overlay.CelebrateTiluna();
        }

        if (!_isCompleted && ReferenceEquals(action, _currentAction))
        {
            AdvanceScript();
        }
    }

    /// <summary>Completes the script now, and grants its rewards.</summary>
    public void ForceComplete()
    {
        if (!_isCompleted)
        {
            // The remaining actions are skipped, so the current behaviour has to be told here that
            // its action is over.
            _currentBehaviour?.OnActionMarkedComplete();
            OnScriptComplete();
        }
    }

    protected override void Update()
    {
        if (!_isCompleted)
        {
            // Runs before WatchPlayer, so that an element found in this update no longer counts as
            // missing there.
            FindPendingHighlights();
            MoveSpotlight();
            ShowDebugText();
            WatchPlayer();
        }
    }

    /// <summary>If the game restarts during a script, the script starts again at the next opportunity.</summary>
    protected override void OnDestroy()
    {
        // PutOff and OnScriptComplete set the flag before destroying the object, so this branch
        // handles only destruction from elsewhere.
        if (!_isCompleted && GameApp.CurrentOrNull is not null)
        {
            _isCompleted = true;
            _amends.ForEach(putBack => putBack());
            _currentCriterion?.EndWatch();
            ServiceLocator.UXScripts.Forget(_script);
        }
    }

    private void StepState()
    {
        _currentState = null;
        // If states 0 and 1 of three are skipped, the script continues at 2; if all are, the index
        // reaches the count and the script completes.
        while (_stateIndex < _configuration.States.Count && ServiceLocator.Requirements.CheckSkip(_configuration.States[_stateIndex]))
        {
            _stateIndex++;
        }

        if (_stateIndex < _configuration.States.Count)
        {
            _currentState = _configuration.States[_stateIndex];
            _actionIndex = 0;
            StepAction();
        }
        else
        {
            OnScriptComplete();
        }
    }

    private void StepAction()
    {
        // The field still holds the action that has just ended. Skipped actions never become
        // current, so they aren't counted.
        if (_currentAction is { StatsTag.Length: > 0 } ended)
        {
            Stats.Count(StatsAction.ftue_complete, (StatsProp.name, ScriptName), (StatsProp.clazz, ended.StatsTag));
            Trace.Log($"{ScriptName} - {ended.StatsTag}");
        }

        (_currentAction, _currentBehaviour, _currentCriterion) = (null, null, null);
        var actions = _currentState!.Actions;
        while (_actionIndex < actions.Count && ServiceLocator.Requirements.CheckSkip(actions[_actionIndex]))
        {
            _actionIndex++;
        }

        if (_actionIndex < actions.Count)
        {
            _currentAction = actions[_actionIndex];
            // Not awaited. Without a delay, the action begins before this call returns.
            StartAction(_currentAction).WrapErrors();
        }
        else
        {
            _stateIndex++;
            StepState();
        }
    }

    private async Task StartAction(UXScriptAction action)
    {
        // Taken before the delay, so that IsElsewhere also notices a change of screen while
        // waiting.
        _screen = Screen;
        if (action.DelayMs > 0)
        {
            await GameApp.Current.Waits.Milliseconds(action.DelayMs);
            // The script can be postponed or completed during the wait.
            if (_isCompleted)
            {
                return;
            }
        }

        try
        {
            Begin(action);
        }
        catch (Exception e)
        {
            // An action that failed to start would never end, so the script continues without it.
            _log.Error($"Failed to start an action of {ScriptName} {_stateIndex}:{_actionIndex} {e}");
            // The criterion may already be watching when a later call throws.
            _currentCriterion?.EndWatch();
            _currentCriterion = null;
        }

        if (_currentCriterion is null)
        {
            AdvanceScript();
        }
    }

    private void Begin(UXScriptAction action)
    {
        _currentBehaviour = UXScriptManager.ExtractAction(action);
        // The behaviour must be set before BeginWatch, which asks it whether the step opens a
        // dialog.
        _currentBehaviour?.Begin(this, _script, action);
        HighlightRelevantItems(action);
        BeginWatch();
        if (UXScriptManager.ExtractAdvancementCriteria(action) is { } criterion)
        {
            // Stored before it begins to watch, so that the error handling in StartAction can end
            // it if that throws.
            _currentCriterion = criterion;
            criterion.BeginWatch(this, _script, action, _currentBehaviour);
            ServiceLocator.UXScripts.TellActionStarted(action);
        }
    }

    private void AdvanceScript()
    {
        // Runs before StepAction, which clears the behaviour. The cover isn't hidden here, since
        // the next action may keep it.
        _currentBehaviour?.OnActionMarkedComplete();
        _pendingHighlights.Clear();
        ClearHighlightedElements();
        _actionIndex++;
        StepAction();
    }

    private void OnScriptComplete()
    {
        if (_isCompleted)
        {
            return;
        }

        // Set first, so that OnDestroy doesn't undo the changes a second time and forget the
        // script.
        _isCompleted = true;
        _log.Debug($"Completed FTUE script {ScriptName}");
        PutEverythingBack();
        CompleteFTUEScriptCommand.Create(_script).Enqueue().WrapErrors();
        ServiceLocator.UXScripts.OnScriptCompleted(_script);
        SceneObject.Destroy();
    }

    private void ShowDebugText()
    {
        if (Stage is { } stage && Environment.Current.FTUEDebugEnabled)
        {
            stage.FTUEDebugText.SceneObject.SetActive(true);
            // Both indices count from zero, so 1:2 is the third action of the second state.
            stage.FTUEDebugText.Text = $"{ScriptName} - {_stateIndex}:{_actionIndex}{(_currentBehaviour is null ? "" : " - " + _currentBehaviour.GetType().Name)}";
        }
    }
}
