using Studio.Engine;

namespace Studio.Game;

// Postpones the script when the player moves on to something else, so that it doesn't cover what comes next.
public sealed partial class UXScriptDriver
{
    /// <summary>
    /// Maximum number of seconds to wait for the element that a step points at. Also the time after which a script is postponed if the player has
    /// touched the screen without completing the step.
    /// </summary>
    private const float Patience = 8;

    /// <summary>
    /// Seconds for which the dialog or element of a step may disappear, for example while one dialog follows another or a list is refilled.
    /// </summary>
    private const float Moment = 0.25f;

    private readonly Pulse _gates = new(1);

    /// <summary>Callbacks that undo the script's temporary changes.</summary>
    private readonly List<Action> _amends = [];

    private ScreenView? _screen;
    private BaseDialog? _dialog;
    private float _secondsLost;
    private float _secondsWithoutTarget;
    private float _secondsSinceTouch;
    private bool _isTouched;

    private static ScreenView? Screen => ServiceLocator.UI.ActiveScreen;

    private bool LeadsAway => _currentBehaviour?.LeadsAway == true;

    private bool OpensDialog => _currentBehaviour?.OpensDialog == true;

    private bool AwaitsScreen => _currentAction?.ViewEvent?.Events.Any(wanted => wanted.EventName == nameof(ViewEvent.ScreenShown)) == true;

    /// <summary>True if the player is on another screen that the step doesn't lead to.</summary>
    private bool IsElsewhere => !LeadsAway && Screen != _screen && (!AwaitsScreen || Screen is { State: ScreenState.Shown });

    /// <summary>True if the dialog or screen that the step opens isn't there yet.</summary>
    private bool IsOnItsWay => LeadsAway || (OpensDialog && _dialog is null);

    /// <summary>True if none of the elements that the step points at exists yet.</summary>
    public bool IsTargetMissing => _pendingHighlights.Count > 0 && HighlightedItems.Count == 0;

    /// <summary>Registers a callback that undoes a change when the script ends, for whatever reason.</summary>
    public void AtEnd(Action putBack) => _amends.Add(putBack);

    /// <summary>Ends the script without completing it. It starts again at a later visit.</summary>
    public void PutOff()
    {
        if (!_isCompleted)
        {
            _log.Info($"Putting off FTUE script {ScriptName} {_stateIndex}:{_actionIndex}");
            _isCompleted = true;
            string missed = _secondsWithoutTarget > Patience && IsTargetMissing ? _pendingHighlights[0].Name : "";
            _currentBehaviour?.OnActionMarkedComplete();
            PutEverythingBack();
            ServiceLocator.UXScripts.OnScriptPutOff(_script, missed, isTurnedAway: _secondsSinceTouch > Patience);
            SceneObject.Destroy();
        }
    }

    private void WatchPlayer()
    {
        if (_currentCriterion is not null ? IsLeft() : _currentBehaviour is null && IsElsewhere)
        {
            PutOff();
        }
    }

    /// <summary>Returns true if the player has moved on, so that the step would wait in vain.</summary>
    private bool IsLeft()
    {
        float passed = App.Clock.RealDeltaTime;
        _secondsLost = IsPlaceLost() ? _secondsLost + passed : 0;
        _secondsWithoutTarget = IsOnItsWay || IsTargetMissing ? _secondsWithoutTarget + passed : 0;
        _isTouched = !OpensDialog && (_isTouched || App.Input.HasTouchBegun);
        _secondsSinceTouch = _isTouched ? _secondsSinceTouch + passed : 0;
        return IsElsewhere
            || _secondsLost > Moment
            || _secondsWithoutTarget > Patience
            || _secondsSinceTouch > Patience
            || (_gates.Beats() && !ServiceLocator.Requirements.CheckUnlock(_configuration));
    }

    /// <summary>
    /// Returns true if a dialog has covered the step, if its element has disappeared, or if the dialog that the step has opened was closed.
    /// </summary>
    private bool IsPlaceLost()
    {
        var dialog = ServiceLocator.UI.TopmostDialog;
        if (OpensDialog)
        {
            _dialog ??= dialog;
            return _dialog is not null && dialog is null;
        }

        return !ReferenceEquals(dialog, _dialog) || HighlightedItems.Exists(item => item.IsGone);
    }

    /// <summary>Starts to watch whether the player moves on from the current step.</summary>
    private void BeginWatch()
    {
        _dialog = OpensDialog ? null : ServiceLocator.UI.TopmostDialog;
        (_secondsLost, _secondsWithoutTarget, _secondsSinceTouch, _isTouched) = (0, 0, 0, false);
    }

    private void PutEverythingBack()
    {
        _amends.ForEach(putBack => putBack());
        _pendingHighlights.Clear();
        ClearHighlightedElements();
        HideUnderlay();
        Stage?.FTUEDebugText.SceneObject.SetActive(false);
        _currentCriterion?.EndWatch();
        _currentCriterion = null;
    }
}
