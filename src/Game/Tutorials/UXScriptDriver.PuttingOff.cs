using Studio.Engine;

namespace Studio.Game;

// A script whose player has gone on to something else ends unfinished: it must not cover what comes next.
public sealed partial class UXScriptDriver
{
    /// <summary>What a step points at must come within these seconds, and whoever has touched the screen in vain gets it back after as many.</summary>
    private const float Patience = 8;

    /// <summary>Dialogs follow one another, and lists fill their rows anew, within less.</summary>
    private const float Moment = 0.25f;

    private readonly Pulse _gates = new(1);

    /// <summary>Undoes what the script has changed for its time.</summary>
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

    /// <summary>Whether another screen has come, to which the step doesn't lead.</summary>
    private bool IsElsewhere => !LeadsAway && Screen != _screen && (!AwaitsScreen || Screen is { State: ScreenState.Shown });

    /// <summary>What the step opens or leads to is not there yet.</summary>
    private bool IsOnItsWay => LeadsAway || (OpensDialog && _dialog is null);

    /// <summary>Nothing of what the step points at is there yet.</summary>
    public bool IsTargetMissing => _pendingHighlights.Count > 0 && HighlightedItems.Count == 0;

    /// <summary>Has something put back when the script ends, however that comes.</summary>
    public void AtEnd(Action putBack) => _amends.Add(putBack);

    /// <summary>Ends the script unfinished. It begins anew at a later visit.</summary>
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

    /// <summary>The step, which waits for the player, waits in vain.</summary>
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

    /// <summary>Whether something has come over the step, or what it points at is gone.</summary>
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

    /// <summary>The step waits for the player from now on.</summary>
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
